#include "app/Benchmarks.h"

#include <iostream>

#include "app/Programs.h"

static constexpr const char* Usage =
    R"(benchmarks [NAME...]: one `name value unit` line each.
Without a name all short ones run; `pace` means `pace-1`, `pace-2` and so on.

)";

int main(int argc, char** argv) {
    Benchmarks benchmarks;
    AddAllBenchmarks(benchmarks);
    return RunProgram(argc, argv, Usage + benchmarks.Names(), [&](const Arguments& arguments) {
        benchmarks.Run(arguments.Rest(), std::cout);
        return 0;
    });
}
