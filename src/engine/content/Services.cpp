#include "engine/content/Services.h"

#include "engine/content/BindServices.h"

static const ContentKind<Services> servicesKind;

std::map<std::string, ServiceKinds::Maker>& ServiceKinds::Made() {
    static std::map<std::string, Maker> made;
    return made;
}

std::map<std::type_index, ServiceKinds::Binder>& ServiceKinds::Components() {
    static std::map<std::type_index, Binder> components;
    return components;
}

void Read(const json::value& value, ServiceName& out, Reading& reading, const Place& at) {
    std::string name;
    Read(value, name, reading, at);
    const auto known = ServiceKinds::Made().find(name);
    if (known == ServiceKinds::Made().end()) throw ContentError(at, "unknown service '" + name + "'");
    out.make = known->second;
}

static void Make(const ServiceName& service, Container& container) {
    try {
        service.make(container);
    } catch (const MissingService& failure) {
        throw std::logic_error(failure.what() + std::string("; a constructor takes what the list names before it, ") +
                               "Needs also give what comes later");
    }
}

void MakeServices(Container& process, const std::string& from) {
    std::vector<ServiceName> services;
    process.Get<Templates>().ReadInto(services, from);
    for (const ServiceName& service : services) Make(service, process);
    process.InjectAll();
}

void BindServices(Container& container, Object& all) {
    for (Component* component : all.FindAllBelow<Component>()) {
        if (const auto* services = dynamic_cast<Services*>(component))
            for (const ServiceName& service : services->_made) Make(service, container);
        if (const auto kind = ServiceKinds::Components().find(typeid(*component));
            kind != ServiceKinds::Components().end())
            kind->second(container, *component);
    }
}

Object& FillScene(Scene& scene, const std::string& from) {
    Container& container = scene.container;
    Object& all = container.Get<Templates>().Instantiate(from, scene.Root());
    BindServices(container, all);
    container.InjectAll();
    all.SetActive(true);
    return all;
}
