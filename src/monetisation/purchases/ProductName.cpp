#include "monetisation/purchases/ProductName.h"

#include "monetisation/purchases/ProductCatalogue.h"

// Only the check of all content looks: in the game the store itself knows what it sells.
void Read(const json::value& value, ProductName& out, Reading& reading, const Place& at) {
    Read(value, static_cast<std::string&>(out), reading, at);
    if (reading.check && !out.empty() && !ProductCatalogue(*reading.templates).Find(out))
        throw ContentError(at, "no file of products has '" + out + "'");
}
