#include "client/features/qa/tools/command_line.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <utility>

#include "base/task_threading.h"
#include "base/text.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

std::string Variable(const char* name) {
  const char* const value = std::getenv(name);
  return value ? value : "";
}

// The file with the developer's own settings for this shell.
std::string ProfileOf(const std::string& shell) {
  const std::string home = Variable("HOME");
  const auto exists = [&](const char* file) { return std::filesystem::exists(JoinPath(home, file)); };
  const char* profile = ".bash_profile";
  if (shell == "/bin/zsh" || shell == "/bin/sh") {
    profile = !home.empty() && exists(".zprofile") ? ".zprofile" : ".zshrc";
  } else if (shell != "/bin/bash") {
    throw Exception("Shell " + shell + " is not supported.");
  }
  if (home.empty()) throw Exception("Unable to find home directory");
  if (!exists(profile)) throw FileNotFoundException(JoinPath(home, profile));
  return std::string("~/") + profile;
}

std::string Quoted(const std::string& text) { return "'" + ReplaceAll(text, "'", "'\\''") + "'"; }

void Require(int error) {
  if (error != 0) throw IoException(std::strerror(error));
}

class OutputPipe {
 public:
  OutputPipe() { Require(::pipe2(_ends.data(), O_CLOEXEC) == 0 ? 0 : errno); }
  ~OutputPipe() {
    CloseWriter();
    ::close(_ends[0]);
  }
  OutputPipe(const OutputPipe&) = delete;

  int Reader() const { return _ends[0]; }
  int Writer() const { return _ends[1]; }
  void CloseWriter() {
    if (_ends[1] >= 0) ::close(std::exchange(_ends[1], -1));
  }

 private:
  std::array<int, 2> _ends{-1, -1};
};

pid_t StartShell(const std::string& shell, const std::string& script, const std::string& folder,
                 const OutputPipe& output, const OutputPipe& errors) {
  posix_spawn_file_actions_t actions;
  Require(::posix_spawn_file_actions_init(&actions));
  ::posix_spawn_file_actions_adddup2(&actions, output.Writer(), STDOUT_FILENO);
  ::posix_spawn_file_actions_adddup2(&actions, errors.Writer(), STDERR_FILENO);
  if (!folder.empty()) ::posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
  char option[] = "-c";
  char* const arguments[] = {const_cast<char*>(shell.c_str()), option, const_cast<char*>(script.c_str()), nullptr};
  pid_t process = 0;
  const int error = ::posix_spawn(&process, shell.c_str(), &actions, nullptr, arguments, environ);
  ::posix_spawn_file_actions_destroy(&actions);
  Require(error);
  return process;
}

// Blocks until the command has ended. Reads both streams at once, because a full one would stop the command.
std::string RunShell(const std::string& shell, const std::string& script, const std::string& folder, IEngineLog* log) {
  OutputPipe output, errors;
  const pid_t process = StartShell(shell, script, folder, output, errors);
  output.CloseWriter();
  errors.CloseWriter();

  std::string printed, failure;
  std::size_t logged = 0;
  const auto logLines = [&] {
    for (std::size_t end; log && (end = printed.find('\n', logged)) != std::string::npos; logged = end + 1) {
      log->Info("> " + printed.substr(logged, end - logged));
    }
  };
  std::array<pollfd, 2> streams{pollfd{output.Reader(), POLLIN, 0}, pollfd{errors.Reader(), POLLIN, 0}};
  while (streams[0].fd >= 0 || streams[1].fd >= 0) {
    if (::poll(streams.data(), streams.size(), -1) < 0) continue;  // interrupted by a signal
    for (std::string* text : {&printed, &failure}) {
      pollfd& stream = streams[text == &failure];
      if (stream.fd < 0 || stream.revents == 0) continue;
      char bytes[4096];
      const ssize_t count = ::read(stream.fd, bytes, sizeof(bytes));
      if (count > 0) text->append(bytes, static_cast<std::size_t>(count));
      if (count == 0 || (count < 0 && errno != EINTR)) stream.fd = -1;
    }
    logLines();
  }
  while (::waitpid(process, nullptr, 0) < 0 && errno == EINTR) {
  }
  if (!printed.empty() && printed.back() != '\n') printed += '\n';
  logLines();
  if (!Trim(failure).empty()) throw Exception(failure);
  return printed;
}

}  // namespace

Task<std::string> CommandLineUtility::Run(std::string command, std::string workingFolder, bool printToLog) {
  const auto log = Platform::Share<IEngineLog>();
  try {
    const std::string shell = Variable("SHELL");
    const std::string script =
        "source " + ProfileOf(shell) + " && cd " + Quoted(std::filesystem::current_path()) + " && " + command;
    if (printToLog) log->Info("> Running command: -c " + script);
    std::string output = co_await TaskThreading::RunOnThreadPool(
        [=] { return RunShell(shell, script, workingFolder, printToLog ? log.get() : nullptr); });
    if (printToLog) log->Info("> Command succeeded");
    co_return output;
  } catch (...) {
    log->Error("> Command failed with exception: " + FullTextOf(std::current_exception()));
    throw;
  }
}

}  // namespace qs::qa
