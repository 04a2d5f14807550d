#pragma once
#include <signal.h>
#include <sys/resource.h>

// No file grows beyond so many bytes while one lives.
class FullDevice {
public:
    explicit FullDevice(rlim_t largestFile) {
        getrlimit(RLIMIT_FSIZE, &_before);
        const rlimit full{largestFile, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDevice() {
        setrlimit(RLIMIT_FSIZE, &_before);
        signal(SIGXFSZ, _handler);
    }
    FullDevice(const FullDevice&) = delete;

private:
    rlimit _before{};
    sighandler_t _handler = signal(SIGXFSZ, SIG_IGN); // a refused write is enough
};
