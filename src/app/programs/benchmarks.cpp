#include "app/Benchmarks.h"

#include <iostream>

#include "app/Programs.h"

static constexpr const char* Usage = "benchmarks [NAME...]: one `name value unit` line each.\n";

int main(int argc, char** argv) {
    return RunProgram(argc, argv, Usage, [](const Arguments& arguments) {
        Benchmarks benchmarks;
        AddAllBenchmarks(benchmarks);
        benchmarks.Run(arguments.Rest(), std::cout);
        return 0;
    });
}
