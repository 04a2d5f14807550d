/*
 * Numbers the kinds of stations and lists them at compile time. The enum is described to Boost,
 * and AllStationTypes is built from that description, so a loop over the stations needs no second
 * list kept by hand.
 */
#pragma once
#include <array>
#include <boost/describe/enum.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/list.hpp>

// The kinds of rides and other stations that a visitor can use. The numbers stand in saves.
enum class StationType {
    // As saves hold these numbers, a kind keeps its own for good, and a new one takes a free
    // number.
    Reception = 0,
    Tubes = 1,
    Slide = 2,
    Sunbeds = 3,
    Slide2 = 4,
    Bar = 5,
    Photozone = 6,
    Massage = 7,
    Yoga = 8,
    Jacuzzi = 9,
    Cannon = 10,
    CandyBar = 11,
    Tanning = 12,
    Toilet = 13,
    Aerotube = 14,
    Carousel = 15,
    Trampoline = 16,
    Climbing = 17,
    Shop = 18,
    Archery = 19,
    Brooms = 20,
    Swords = 21,
    FerrisWheel = 22,
    // of the candy event's park
    SweetBear = 23,
    SourWorm = 24,
    WNW = 25,
    SweetBall = 26,
    RainbowBites = 27,
    ChocoSandwich = 28,
    ChocolateEgg = 29,
    Beastables = 30,
    Marmalade = 31,
    DoctorCherry = 32,
    JellyBeans = 33,
    CacaoRocher = 34,
    // Lies outside the run from 0 to 34, so a number used as an index must be checked for it
    // first.
    Default = -1
};
// A kind that isn't named here is missing from AllStationTypes, though it compiles.
BOOST_DESCRIBE_ENUM(StationType, Reception, Tubes, Slide, Sunbeds, Slide2, Bar, Photozone, Massage, Yoga, Jacuzzi,
                    Cannon, CandyBar, Tanning, Toilet, Aerotube, Carousel, Trampoline, Climbing, Shop, Archery, Brooms,
                    Swords, FerrisWheel, SweetBear, SourWorm, WNW, SweetBall, RainbowBites, ChocoSandwich, ChocolateEgg,
                    Beastables, Marmalade, DoctorCherry, JellyBeans, CacaoRocher, Default)

inline constexpr auto AllStationTypes = []<class... D>(boost::mp11::mp_list<D...>) {
    // The order is that of the description: the element at 3 is Sunbeds, and Default comes last,
    // at 35.
    return std::array{D::value...};
}(boost::mp11::mp_rename<boost::describe::describe_enumerators<StationType>, boost::mp11::mp_list>{});
