/*
 * Reads the options, runs the sandbox and turns the outcome into an exit code: 0 for success or
 * help, 1 for a run that failed, 2 for arguments that make no sense.
 */
#include <cstdio>
#include <string>
#include <vector>

#include "base/exception.h"
#include "base/main_thread.h"
#include "sandbox/options.h"
#include "sandbox/play.h"

int main(int count, char** arguments) {
  using qs::sandbox::Options;
  qs::MainThread::Record();

  Options options;
  try {
    // Leaves out the first argument, which is the program's name.
    options = Options::Read(std::vector<std::string>(arguments + 1, arguments + count));
  } catch (const qs::ArgumentException& failure) {
    std::fprintf(stderr, "%s. --help lists what there is.\n", failure.Message().c_str());
    return 2;
  }
  if (options.WantsHelp) {
    std::fputs(Options::Usage().c_str(), stdout);
    return 0;
  }

  try {
    return qs::sandbox::Play(options) ? 0 : 1;
  } catch (const qs::IoException& failure) {
    std::fprintf(stderr, "%s\n", failure.Message().c_str());
    return 1;
  } catch (...) {
    // Takes whatever else was thrown, so that it ends as a message and exit code 1 instead of
    // terminating the process.
    std::fprintf(stderr, "%s\n", qs::FullTextOf(std::current_exception()).c_str());
    return 1;
  }
}
