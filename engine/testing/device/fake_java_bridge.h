#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/callback.h"
#include "engine/native/java_bridge.h"

namespace qs {

// A fake Java whose classes and methods the test defines. It records calls and released handles and, like real Java,
// rejects calls from a thread that is not attached.
//
//   java.On("com.orvane.android.DiskUtils", "getFreeSpace",
//           [](const JavaArguments&) { return std::int64_t{1} << 30; });
//   java.CallBack("com.orvane.android.UnzipListener", "onProgressUpdated", 0.5);
class FakeJavaBridge final : public IJavaBridge {
 public:
  using Function = std::function<JavaValue(const JavaArguments&)>;

  // Predefines the player class and its activity.
  FakeJavaBridge();
  ~FakeJavaBridge() override;

  // Any of these calls defines the class. An undefined method does nothing, but throws if the caller expects a result.
  // The constructor is the method "new"; its result is ignored.
  void AddClass(const std::string& className);
  void On(const std::string& className, const std::string& method, Function function);
  void Answer(const std::string& className, const std::string& method, JavaValue result);
  // A method without a result. It does nothing once the callback's object is destroyed.
  void OnCall(const std::string& className, const std::string& method, Callback<const JavaArguments&> call);
  void SetField(const std::string& className, const std::string& field, JavaValue value);
  // Makes an object for use as a result, a field or a callback argument.
  JavaObject Object(const std::string& className);

  // Calls the latest implementation of the interface, on this thread or on a Java thread, and waits for it to return.
  template <class... Args>
  void CallBack(const std::string& interface, const std::string& method, const Args&... arguments) {
    RunCallback(interface, method, JavaArguments{JavaValue(arguments)...});
  }
  template <class... Args>
  void CallBackFromJavaThread(const std::string& interface, const std::string& method, const Args&... arguments) {
    RunOnJavaThread([&] { RunCallback(interface, method, JavaArguments{JavaValue(arguments)...}); });
  }

  // Several objects of a class may each have a listener of their own. While a method's function runs, this is the
  // implementation with which the called object was constructed. Null if there is none.
  using Listener = std::shared_ptr<const JavaInterface>;
  static Listener ListenerOfCalledObject();
  template <class... Args>
  static void CallBack(const Listener& listener, const std::string& method, const Args&... arguments) {
    RunCallback(*listener, method, JavaArguments{JavaValue(arguments)...});
  }

  // "com.orvane.android.DiskUtils.getFreeSpace("/data")", "new com.orvane.android.BuildInfoProvider()", in order.
  std::vector<std::string> Calls() const;
  std::vector<std::string> TakeCalls();
  // Only those to objects and static methods of the class, without its name: "getFreeSpace("/data")".
  std::vector<std::string> TakeCallsTo(const std::string& className);
  // The classes of the released handles, in order.
  std::vector<std::string> Released() const;
  // Stops recording calls and released handles, which would pile up in a long run.
  void StopRecording();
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
  static void RunCallback(const JavaInterface& implementation, const std::string& method,
                          const JavaArguments& arguments);
  static void RunOnJavaThread(const std::function<void()>& call);

  // Handles may outlive the bridge.
  const std::shared_ptr<State> _state;
};

}  // namespace qs
