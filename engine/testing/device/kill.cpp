#include "engine/testing/device/kill.h"

#include <signal.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include "base/exception.h"

namespace qs {
namespace {

// An exception ends the child process; otherwise the child would go on to run the remaining tests.
[[noreturn]] void RunTraced(const std::function<void()>& work) noexcept {
  if (::ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) ::_exit(1);
  ::raise(SIGSTOP);
  work();
  ::_exit(0);
}

}  // namespace

bool IsKilledAfter(int stops, const std::function<void()>& work) {
  const pid_t child = ::fork();
  if (child < 0) throw InvalidOperationException("The child process could not be started");
  if (child == 0) RunTraced(work);

  int status = 0;
  ::waitpid(child, &status, 0);
  for (; stops > 0 && WIFSTOPPED(status); --stops) {
    ::ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
    ::waitpid(child, &status, 0);
    if (WIFSTOPPED(status) && WSTOPSIG(status) != SIGTRAP) break;  // a crash
  }
  const bool isAtSystemCall = WIFSTOPPED(status) && stops == 0;
  if (WIFSTOPPED(status)) {
    ::kill(child, SIGKILL);
    ::waitpid(child, nullptr, 0);
  }
  if (!isAtSystemCall && status != 0)
    throw InvalidOperationException("The child process failed, or could not be traced");
  return isAtSystemCall;
}

}  // namespace qs
