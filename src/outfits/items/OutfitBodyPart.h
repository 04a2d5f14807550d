#pragma once
#include <boost/describe/enum.hpp>

// Saves and reports name them as they stand here.
enum class OutfitBodyPart { Head = 0, Body = 1, Legs = 2 };
BOOST_DESCRIBE_ENUM(OutfitBodyPart, Head, Body, Legs)
