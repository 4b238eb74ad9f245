#include "tests/drive/processes.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

namespace drive {

bool inProcesses(const std::vector<std::string>& keys, unsigned atOnce,
                 const std::function<void(const std::string&)>& work) {
    bool all = true;
    unsigned running = 0;
    const auto await = [&] {
        int status = 1;
        wait(&status);
        all = all && status == 0;
        --running;
    };
    for (const std::string& key : keys) {
        if (running == atOnce) await();
        std::fflush(stdout);
        ++running;
        if (fork() != 0) continue;
        int result = 0;
        try {
            work(key);
        } catch (const std::exception& problem) {
            std::printf("%s: %s\n", key.c_str(), problem.what());
            result = 1;
        }
        std::fflush(stdout);
        std::_Exit(result);
    }
    while (running > 0) await();
    return all;
}

}  // namespace drive
