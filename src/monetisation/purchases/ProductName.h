#pragma once
#include "engine/content/Read.h"

// A setting that names a product of assets/config/products/. Empty: it is said later.
struct ProductName : std::string {
    using std::string::string;
    using std::string::operator=;
};
void Read(const json::value& value, ProductName& out, Reading& reading, const Place& at);
