#pragma once
#include <boost/describe.hpp>
#include <vector>

// Saves a list as a record of its own: {"List":[...]}.
template <class T>
struct ListWrapper {
    std::vector<T> List;

    BOOST_DESCRIBE_CLASS(ListWrapper, (), (List), (), ())
};
