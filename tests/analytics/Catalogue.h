#pragma once
#include <functional>
#include <vector>

class MAnalytics;

// Each event that the game can report: how it is called, and what the services must get. 2 is a whole number, 2L a long
// one, 2.5f and 2.5 have single and double precision.
struct CatalogueEntry {
    std::function<void(MAnalytics&)> report;
    const char* expected;
};
const std::vector<CatalogueEntry>& Catalogue();
