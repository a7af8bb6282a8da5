#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/native/java_value.h"

namespace qs {

// The class of the activity in which the client runs. Most calls need its static field "currentActivity".
inline constexpr const char* kJavaPlayerClass = "com.quellstar.engine.Player";

// A Java interface implemented in C++, with a handler for each method. Java may call the handlers on any thread and at
// any later time. Methods without a handler do nothing.
struct JavaInterface {
  std::string Name;
  std::map<std::string, std::function<void(const JavaArguments&)>> Methods;
};

// Gives access to the device's Java classes by their Java names, such as "com.orvane.android.DiskUtils". All calls are
// synchronous; failures throw JavaException.
class IJavaBridge {
 public:
  virtual ~IJavaBridge() = default;

  virtual JavaObject Class(const std::string& name) = 0;

  template <class... Args>
  JavaObject New(const std::string& className, const Args&... arguments) {
    return Construct(className, JavaArguments{JavaValue(arguments)...});
  }
  virtual JavaObject Construct(const std::string& className, const JavaArguments& arguments) = 0;

  // An object that Java can call through the interface.
  virtual JavaObject Implement(JavaInterface interface) = 0;

  // Threads other than the main thread must be attached to call Java. Returns false if already attached.
  virtual bool AttachThread() = 0;
  virtual void DetachThread() = 0;

  // Ends the process as a crash of the Java side would, so that it is reported as one.
  virtual void FatalError(const std::string& message) = 0;
};

// Attaches the current thread to Java for the lifetime of this object.
class JavaThread {
 public:
  explicit JavaThread(IJavaBridge& java) : _java(java), _isAttached(java.AttachThread()) {}
  ~JavaThread() {
    if (_isAttached) _java.DetachThread();
  }
  JavaThread(const JavaThread&) = delete;
  JavaThread& operator=(const JavaThread&) = delete;

 private:
  IJavaBridge& _java;
  const bool _isAttached;
};

// For devices without Java: every class is missing.
class NoJavaBridge final : public IJavaBridge {
 public:
  JavaObject Class(const std::string& name) override;
  JavaObject Construct(const std::string& className, const JavaArguments& arguments) override;
  JavaObject Implement(JavaInterface interface) override;
  bool AttachThread() override { return false; }
  void DetachThread() override {}
  void FatalError(const std::string& message) override;
};

}  // namespace qs
