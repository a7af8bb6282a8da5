/*
 * Captures the call stack when an exception is built and describes failures as text. The
 * constructor stores only addresses; StackText later turns them into names through FrameText,
 * which caches them. The free functions inspect a failure through As, so they also accept null and
 * exceptions of other types.
 */
#include "base/exception.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <mutex>
#include <unordered_map>

namespace qs {
namespace {

constexpr int kStackDepth = 32;
// The innermost frame is the constructor itself, which says nothing about the failure.
constexpr int kOwnFrames = 1;

std::string LookUpFrame(void* address) {
  Dl_info info;
  if (!dladdr(address, &info) || !info.dli_sname) return "  at ?";
  int status = 0;
  // The demangled name is allocated with malloc, so it must be released with free. A name that is
  // not mangled, such as that of a C function, gives a nonzero status and is used as it is.
  const std::unique_ptr<char, decltype(&std::free)> plain(
      abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), &std::free);
  return std::string("  at ") + (status == 0 ? plain.get() : info.dli_sname);
}

// dladdr scans every symbol of a library, which takes milliseconds, and the same frames recur in most stacks.
std::string FrameText(void* address) {
  struct Known {
    std::mutex Lock;
    std::unordered_map<void*, std::string> Texts;
  };
  static Known& known = *new Known;  // never destroyed: a failure may be logged while the program exits
  const std::lock_guard lock(known.Lock);
  const auto [found, isNew] = known.Texts.try_emplace(address);
  if (isNew) found->second = LookUpFrame(address);
  // The text is copied while the lock is still held.
  return found->second;
}

}  // namespace

Exception::Exception(std::string message, std::exception_ptr inner)
    : _message(std::move(message)), _inner(std::move(inner)) {
  void* frames[kStackDepth];
  const int count = backtrace(frames, kStackDepth);
  _stack.assign(frames + std::min(kOwnFrames, count), frames + count);
}

const std::string& Exception::TypeName() const { return Types().front().Name(); }

std::string Exception::StackText() const {
  std::string text;
  for (void* frame : _stack) text += (text.empty() ? "" : "\n") + FrameText(frame);
  return text;
}

std::string MessageOf(const std::exception_ptr& failure) {
  const auto* known = As<std::exception>(failure);
  return known ? known->what() : "unknown failure";
}

std::string TypeNameOf(const std::exception_ptr& failure) {
  // The order matters: Exception and bad_alloc both derive from std::exception, so the general
  // check comes last.
  if (const auto* own = As<Exception>(failure)) return own->TypeName();
  if (As<std::bad_alloc>(failure)) return "bad_alloc";
  return As<std::exception>(failure) ? "exception" : "unknown";
}

bool IsCancellation(const std::exception_ptr& failure) { return As<OperationCancelledException>(failure) != nullptr; }

std::string FullTextOf(const std::exception_ptr& failure) {
  std::string text = TypeNameOf(failure) + ": " + MessageOf(failure);
  const auto* own = As<Exception>(failure);
  if (!own) return text;
  // The recursion prints the whole cause, including its stack, before the stack of this failure.
  if (own->Inner()) text += "\n ---> " + FullTextOf(own->Inner()) + "\n --- end of inner exception ---";
  return text + "\n" + own->StackText();
}

}  // namespace qs
