#pragma once

#include <atomic>
#include <string>
#include <utility>

#include "base/exception.h"
#include "engine/platform.h"

namespace qs {

// A library or an export of it that is missing; the message names both.
class NativeLibraryException : public ExceptionOf<NativeLibraryException> {
  using ExceptionOf::ExceptionOf;
};

// Libraries in machine code, known by their plain names. From any thread.
class INativeLibraries {
 public:
  virtual ~INativeLibraries() = default;
  // The address of an exported function. The library is loaded at the first need and stays.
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
