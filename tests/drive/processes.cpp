#include "tests/drive/processes.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <thread>

namespace drive {

bool inProcesses(const std::vector<std::string>& keys,
                 const std::function<void(const std::string&)>& work, unsigned atOnce) {
    if (atOnce == 0) atOnce = std::max(std::thread::hardware_concurrency(), 1u);
    bool all = true;
    std::map<pid_t, std::string> running;
    const auto await = [&] {
        int status = 1;
        const pid_t ended = wait(&status);
        if (WIFSIGNALED(status)) std::printf("%s: crashed\n", running[ended].c_str());
        all = all && status == 0;
        running.erase(ended);
    };
    for (const std::string& key : keys) {
        if (running.size() == atOnce) await();
        std::fflush(stdout);
        if (const pid_t child = fork()) {
            running[child] = key;
            continue;
        }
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
    while (!running.empty()) await();
    return all;
}

}  // namespace drive
