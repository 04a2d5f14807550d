#include "app/Benchmarks.h"

#include <iostream>

#include "app/Programs.h"

// benchmarks [NAME...]: one `name value unit` line each.
int main(int argc, char** argv) {
    return RunProgram([&] {
        Benchmarks benchmarks;
        AddAllBenchmarks(benchmarks);
        benchmarks.Run(Arguments(argc, argv).Rest(), std::cout);
        return 0;
    });
}
