#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/native/java_bridge.h"

namespace qs {

// Java as the test describes it: what each method of each class does. It remembers calls and released handles, and
// refuses, as Java would, a thread that is not attached.
//
//   java.On("com.orvane.android.DiskUtils", "getFreeSpace", [](const JavaArguments&) { return std::int64_t{1} << 30;
//   }); java.CallBack("com.orvane.android.UnzipListener", "onProgressUpdated", 0.5);
class FakeJavaBridge final : public IJavaBridge {
 public:
  using Function = std::function<JavaValue(const JavaArguments&)>;

  // Knows the player class, with its activity.
  FakeJavaBridge();
  ~FakeJavaBridge() override;

  // A class exists once anything is said of it. A method nobody described does nothing, and fails a caller who wants a
  // result. The constructor is the method "new"; what that returns is ignored.
  void AddClass(const std::string& className);
  void On(const std::string& className, const std::string& method, Function function);
  void Answer(const std::string& className, const std::string& method, JavaValue result);
  void SetField(const std::string& className, const std::string& field, JavaValue value);
  // For results, fields and what a test passes to a callback.
  JavaObject Object(const std::string& className);

  // Calls the object that was made last for the interface: on this thread, or on one of Java's own. Returns after it.
  template <class... Args>
  void CallBack(const std::string& interface, const std::string& method, const Args&... arguments) {
    RunCallback(interface, method, JavaArguments{JavaValue(arguments)...});
  }
  template <class... Args>
  void CallBackFromJavaThread(const std::string& interface, const std::string& method, const Args&... arguments) {
    RunOnJavaThread([&] { RunCallback(interface, method, JavaArguments{JavaValue(arguments)...}); });
  }

  // "com.orvane.android.DiskUtils.getFreeSpace("/data")", "new com.orvane.android.BuildInfoProvider()", in order.
  std::vector<std::string> Calls() const;
  std::vector<std::string> TakeCalls();
  // The classes of the handles that were given back, in order.
  std::vector<std::string> Released() const;
  // Handles that the client still holds.
  int LiveHandles() const;
  std::vector<std::string> FatalErrors() const;

  JavaObject Class(const std::string& name) override;
  JavaObject Construct(const std::string& className, const JavaArguments& arguments) override;
  JavaObject Implement(JavaInterface interface) override;
  bool AttachThread() override;
  void DetachThread() override;
  void FatalError(const std::string& message) override;

 private:
  struct State;
  class Reference;

  void RunCallback(const std::string& interface, const std::string& method, const JavaArguments& arguments);
  static void RunOnJavaThread(const std::function<void()>& call);

  // Handles may outlive the bridge.
  const std::shared_ptr<State> _state;
};

}  // namespace qs
