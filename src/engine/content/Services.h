#pragma once
#include <typeindex>

#include "engine/content/ContentKind.h"

// Of a service a scene, or the process, has one, and its container hands it out. Each makes itself known in its own
// .cpp:
//
//     static const ServiceKind<MIncome> mIncomeKind;
//     static const ServiceKind<MUI, BaseUI> mUIKind; // asked for as BaseUI, too
//
// One that is a component stands in the template of its scene. The others are made where a list names them.
class ServiceKinds {
public:
    using Maker = void (*)(Container&);
    using Binder = void (*)(Container&, Component&);

    static std::map<std::string, Maker>& Made(); // both complete before main
    static std::map<std::type_index, Binder>& Components();
};

// Becomes whatever a parameter of the constructor of T refers to.
template <class T>
struct ForConstructor {
    Container& container;
    template <class Wanted>
    requires(!std::is_same_v<std::remove_const_t<Wanted>, T>) operator Wanted&()
        const { // NOLINT: it is there to convert
        return container.Get<std::remove_const_t<Wanted>>();
    }
};

// With what its constructor takes.
template <class T, std::size_t... I>
T& MakeService(Container& container, std::index_sequence<I...> taken = {}) {
    const auto any = [&container](std::size_t) { return ForConstructor<T>{container}; };
    if constexpr (std::is_constructible_v<T, decltype(any(I))...>)
        return container.Make<T>(any(I)...);
    else
        return MakeService<T>(container, std::make_index_sequence<taken.size() + 1>{});
}

template <class T, class... As>
struct ServiceKind {
    ServiceKind() {
        if constexpr (std::is_base_of_v<Component, T>) {
            Kinds::MakeKnown<T>(false);
            ServiceKinds::Components()[typeid(T)] = [](Container& container, Component& component) {
                BindAll(container, container.Bind(static_cast<T&>(component)));
            };
        } else {
            ServiceKinds::Made()[KindName<T>()] = [](Container& container) {
                BindAll(container, MakeService<T>(container));
            };
        }
    }

private:
    static void BindAll([[maybe_unused]] Container& container, [[maybe_unused]] T& made) {
        (container.BindAs<As>(made), ...);
    }
};

// A class that a list names.
struct ServiceName {
    ServiceKinds::Maker make = nullptr;
};
void Read(const json::value& value, ServiceName& out, Reading&, const Place& at);

// Makes services for the scene in whose template it stands, in this order.
class Services : public Component {
public:
    NamedList<ServiceName> _made;
};
BOOST_DESCRIBE_STRUCT(Services, (), (_made))

// Makes for the process what a document names, in its order.
void MakeServices(Container& process, const std::string& from);

// Fills a new scene with a template. Whoever stands first is there first: services are made and get what they need in
// the order of the template; then all of it wakes, parents before children.
Object& FillScene(Scene& scene, const std::string& from);
