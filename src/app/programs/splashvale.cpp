#include "app/AllKinds.h"
#include "core/Process.h"

int main() {
    Process process(SPLASHVALE_SOURCE_ASSETS);
    AddAllKinds(process.kinds);
}
