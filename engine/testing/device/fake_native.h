#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/native/native_library.h"
#include "engine/native/render_thread.h"

namespace qs {

// Native libraries whose exports are functions of the test.
//
//   libraries.Export("VideoDecoder", "VD_initFFMPEG", +[] { ... });
class FakeNativeLibraries final : public INativeLibraries {
 public:
  template <class Result, class... Args>
  void Export(const std::string& library, const std::string& name, Result (*function)(Args...)) {
    _exports[{library, name}] = reinterpret_cast<void*>(function);
  }

  void* Resolve(const std::string& library, const std::string& name) override {
    const auto found = _exports.find({library, name});
    if (found != _exports.end()) return found->second;
    throw NativeLibraryException("The test exports no " + name + " from the library " + library);
  }

 private:
  std::map<std::pair<std::string, std::string>, void*> _exports;
};

// Queues native draw calls until the test runs them.
class FakeRenderThread final : public IRenderThread {
 public:
  std::vector<std::pair<Function, int>> Events;
  int InvalidationCount = 0;

  bool IsSeparate() const override { return false; }
  void Run(Function function, int event) override { Events.emplace_back(function, event); }
  void InvalidateState() override { ++InvalidationCount; }

  void RunEvents() {
    for (const auto& [function, event] : std::exchange(Events, {})) function(event);
  }
};

}  // namespace qs
