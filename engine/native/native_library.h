#pragma once

#include <atomic>
#include <string>
#include <utility>

#include "base/exception.h"
#include "engine/platform.h"

namespace qs {

// Thrown when a library or one of its exports is missing; the message names it.
class NativeLibraryException : public ExceptionOf<NativeLibraryException> {
  using ExceptionOf::ExceptionOf;
};

// Native libraries, identified by name without prefix or extension. Thread-safe.
class INativeLibraries {
 public:
  virtual ~INativeLibraries() = default;
  // Returns the address of an exported function. The library is loaded on first use and never unloaded.
  virtual void* Resolve(const std::string& library, const std::string& name) = 0;
};

// Loads "lib<name>.so" from the given folder or, failing that, from where the system keeps libraries.
class NativeLibraries final : public INativeLibraries {
 public:
  explicit NativeLibraries(std::string folder) : _folder(std::move(folder)) {}
  void* Resolve(const std::string& library, const std::string& name) override;

 private:
  const std::string _folder;
};

template <class Signature>
class NativeFunction;

// An exported function, looked up when first called.
//
//   NativeFunction<const char*(const char*, const char*)> _handleCall{"AndroidHostExtension", "engineHandleCall"};
template <class Result, class... Args>
class NativeFunction<Result(Args...)> {
 public:
  NativeFunction(std::string library, std::string name) : _library(std::move(library)), _name(std::move(name)) {}

  Result operator()(Args... arguments) {
    void* address = _address.load();
    if (!address) _address = address = Platform::Get<INativeLibraries>().Resolve(_library, _name);
    return reinterpret_cast<Result (*)(Args...)>(address)(arguments...);
  }

 private:
  const std::string _library;
  const std::string _name;
  std::atomic<void*> _address = nullptr;
};

}  // namespace qs
