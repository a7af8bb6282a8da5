/*
 * Simulates Java for tests. A test registers classes, methods and fields by name; the client calls
 * them through handles, and each call goes to State::Run, which records it and runs the registered
 * function. Objects that pass to the client are wrapped in new counted handles, so a test can see
 * which were released. The handles share the State, so they can outlive the bridge. One lock
 * guards the State, and registered functions and callbacks run outside it.
 */
#include "engine/testing/device/fake_java_bridge.h"

#include <exception>
#include <thread>
#include <utility>

#include "base/main_thread.h"

namespace qs {
namespace {

// The main thread counts as attached without this flag.
thread_local bool isAttached = false;
thread_local FakeJavaBridge::Listener listenerOfCalledObject;

// Makes a listener current for the duration of one call and then restores the outer one, so nested
// calls and exceptions leave the right listener behind.
class CallOfObject {
 public:
  explicit CallOfObject(FakeJavaBridge::Listener listener)
      : _outer(std::exchange(listenerOfCalledObject, std::move(listener))) {}
  ~CallOfObject() { listenerOfCalledObject = _outer; }
  CallOfObject(const CallOfObject&) = delete;

 private:
  const FakeJavaBridge::Listener _outer;
};

// Throws on a thread that is neither the main thread nor attached.
void CheckThread() {
  if (isAttached || MainThread::IsCurrent()) return;
  throw JavaException("java.lang.IllegalStateException", "this thread is not attached to Java");
}

std::string ToText(const JavaArguments& arguments) {
  std::string text = "(";
  // A length above 1 means that something already follows the parenthesis: a and b give "(a, b)",
  // and no arguments give "()".
  for (const JavaValue& each : arguments) text += (text.size() > 1 ? ", " : "") + each.ToString();
  return text + ")";
}

}  // namespace

// A handle's destructor takes the lock, so never destroy anything that may own a handle while holding the lock.
struct FakeJavaBridge::State : std::enable_shared_from_this<State> {
  struct JavaClass {
    std::map<std::string, Function> Methods;
    std::map<std::string, JavaValue> Fields;
  };

  mutable std::mutex Lock;
  std::map<std::string, JavaClass> Classes;
  // By interface name; a later implementation replaces the earlier one.
  std::map<std::string, std::shared_ptr<const JavaInterface>> Implementations;
  std::vector<std::string> Calls;
  std::vector<std::string> Released;
  std::vector<std::string> FatalErrors;
  int LiveHandles = 0;
  bool IsRecording = true;

  // The caller must hold the lock, also while it uses the returned reference.
  const JavaClass& Find(const std::string& className) const {
    const auto found = Classes.find(className);
    if (found == Classes.end()) throw JavaException("java.lang.ClassNotFoundException", className);
    return found->second;
  }

  JavaValue Run(const std::string& className, const std::string& method, const JavaArguments& arguments,
                JavaType result, const std::string& recorded);

  // Gives each object that is returned to the client its own handle.
  JavaValue HandOut(const JavaValue& value);
};

class FakeJavaBridge::Reference final : public IJavaReference {
 public:
  // Only the client's handles count as live or get recorded as released. Those that the test holds
  // would distort the numbers.
  enum class Holder { Client, Test };

  Reference(std::shared_ptr<State> state, std::string className, Holder holder, FakeJavaBridge::Listener listener = {})
      : _state(std::move(state)), _className(std::move(className)), _holder(holder), _listener(std::move(listener)) {
    if (_holder == Holder::Test) return;
    const std::lock_guard lock(_state->Lock);
    ++_state->LiveHandles;
  }
  ~Reference() override {
    if (_holder == Holder::Test) return;
    const std::lock_guard lock(_state->Lock);
    --_state->LiveHandles;
    if (_state->IsRecording) _state->Released.push_back(_className);
  }

  std::string ClassName() const override { return _className; }
  // An implementation is its own listener.
  const FakeJavaBridge::Listener& Listener() const { return _listener; }

  JavaValue Call(const std::string& method, const JavaArguments& arguments, JavaType result) override {
    // While the method runs, ListenerOfCalledObject returns the listener of this object.
    const CallOfObject call(_listener);
    return _state->Run(_className, method, arguments, result, _className + "." + method);
  }

  JavaValue Field(const std::string& name, JavaType) override {
    CheckThread();
    JavaValue value;
    {
      const std::lock_guard lock(_state->Lock);
      const auto& fields = _state->Find(_className).Fields;
      const auto found = fields.find(name);
      if (found == fields.end()) throw JavaException("java.lang.NoSuchFieldError", _className + "." + name);
      value = found->second;
    }
    // Runs after the lock is released, because creating the client's handle takes the same lock,
    // which is not recursive.
    return _state->HandOut(value);
  }

 private:
  const std::shared_ptr<State> _state;
  const std::string _className;
  const Holder _holder;
  const FakeJavaBridge::Listener _listener;
};

JavaValue FakeJavaBridge::State::Run(const std::string& className, const std::string& method,
                                     const JavaArguments& arguments, JavaType result, const std::string& recorded) {
  CheckThread();
  // Copied under the lock but called without it, since the function may use the bridge again.
  Function function;
  {
    const std::lock_guard lock(Lock);
    const auto& methods = Find(className).Methods;
    // Recorded before the method is looked up, so a call to a method that nobody registered
    // appears too. An unknown class throws earlier and leaves no record.
    if (IsRecording) Calls.push_back(recorded + ToText(arguments));
    const auto found = methods.find(method);
    if (found != methods.end()) function = found->second;
  }
  if (function) return HandOut(function(arguments));
  // A test need not register methods without a result; only a call that expects a value fails.
  if (result == JavaType::None) return nullptr;
  throw JavaException("java.lang.NoSuchMethodError", className + "." + method);
}

JavaValue FakeJavaBridge::State::HandOut(const JavaValue& value) {
  const auto* object = std::get_if<JavaObject>(&value.Get());
  // Numbers, texts and null objects need no handle and pass unchanged.
  if (!object || !*object) return value;
  return JavaObject(
      std::make_shared<Reference>(shared_from_this(), object->Reference()->ClassName(), Reference::Holder::Client));
}

FakeJavaBridge::FakeJavaBridge() : _state(std::make_shared<State>()) {
  AddClass("android.app.Activity");
  SetField(kJavaPlayerClass, "currentActivity", Object("android.app.Activity"));
}

FakeJavaBridge::~FakeJavaBridge() {
  // Break reference cycles: the test's functions and the client's handlers may own objects that own the state.
  std::map<std::string, State::JavaClass> classes;
  std::map<std::string, std::shared_ptr<const JavaInterface>> implementations;
  // Declared after the two maps and therefore released before they are destroyed, because handles
  // inside them take this lock when they go.
  const std::lock_guard lock(_state->Lock);
  classes.swap(_state->Classes);
  implementations.swap(_state->Implementations);
}

void FakeJavaBridge::AddClass(const std::string& className) {
  const std::lock_guard lock(_state->Lock);
  // Creates an empty class, or leaves an existing one as it is.
  _state->Classes[className];
}

void FakeJavaBridge::On(const std::string& className, const std::string& method, Function function) {
  const std::lock_guard lock(_state->Lock);
  // The swap moves the replaced function into the parameter, which is destroyed only after the
  // lock is released. SetField does the same with its value.
  std::swap(_state->Classes[className].Methods[method], function);
}

void FakeJavaBridge::Answer(const std::string& className, const std::string& method, JavaValue result) {
  On(className, method, [result = std::move(result)](const JavaArguments&) { return result; });
}

void FakeJavaBridge::OnCall(const std::string& className, const std::string& method,
                            Callback<const JavaArguments&> call) {
  On(className, method, [call = std::move(call)](const JavaArguments& arguments) {
    call(arguments);
    return JavaValue();
  });
}

void FakeJavaBridge::SetField(const std::string& className, const std::string& field, JavaValue value) {
  const std::lock_guard lock(_state->Lock);
  std::swap(_state->Classes[className].Fields[field], value);
}

JavaObject FakeJavaBridge::Object(const std::string& className) {
  return JavaObject(std::make_shared<Reference>(_state, className, Reference::Holder::Test));
}

std::vector<std::string> FakeJavaBridge::Calls() const {
  const std::lock_guard lock(_state->Lock);
  return _state->Calls;
}

std::vector<std::string> FakeJavaBridge::TakeCalls() {
  const std::lock_guard lock(_state->Lock);
  return std::exchange(_state->Calls, {});
}

std::vector<std::string> FakeJavaBridge::TakeCallsTo(const std::string& className) {
  std::vector<std::string> calls;
  const std::string start = className + ".";
  // Empties the whole record, so calls to other classes are lost as well. For the class "a.B",
  // "a.B.run()" becomes "run()", while a construction, recorded as "new a.B()", is left out.
  for (const std::string& each : TakeCalls()) {
    if (each.starts_with(start)) calls.push_back(each.substr(start.size()));
  }
  return calls;
}

std::vector<std::string> FakeJavaBridge::Released() const {
  const std::lock_guard lock(_state->Lock);
  return _state->Released;
}

void FakeJavaBridge::StopRecording() {
  const std::lock_guard lock(_state->Lock);
  // Stops the lists of calls and releases; live handles are still counted.
  _state->IsRecording = false;
}

int FakeJavaBridge::LiveHandles() const {
  const std::lock_guard lock(_state->Lock);
  return _state->LiveHandles;
}

std::vector<std::string> FakeJavaBridge::FatalErrors() const {
  const std::lock_guard lock(_state->Lock);
  return _state->FatalErrors;
}

JavaObject FakeJavaBridge::Class(const std::string& name) {
  CheckThread();
  {
    const std::lock_guard lock(_state->Lock);
    // Only for its exception when the class is unknown.
    _state->Find(name);
  }
  return _state->HandOut(Object(name)).As<JavaObject>();
}

JavaObject FakeJavaBridge::Construct(const std::string& className, const JavaArguments& arguments) {
  // A constructor is a method called "new". It needs no registered function, as no result is
  // expected, but the class must exist.
  _state->Run(className, "new", arguments, JavaType::None, "new " + className);
  Listener listener;
  for (const JavaValue& each : arguments) {
    const auto* object = std::get_if<JavaObject>(&each.Get());
    const auto* reference = object && *object ? dynamic_cast<const Reference*>(&*object->Reference()) : nullptr;
    // The new object remembers the listener among its arguments, the last one if there are
    // several, so that methods called on it can find it.
    if (reference && reference->Listener()) listener = reference->Listener();
  }
  return JavaObject(std::make_shared<Reference>(_state, className, Reference::Holder::Client, std::move(listener)));
}

JavaObject FakeJavaBridge::Implement(JavaInterface interface) {
  CheckThread();
  const std::string name = interface.Name;
  const Listener implementation = std::make_shared<const JavaInterface>(std::move(interface));
  Listener before;
  {
    const std::lock_guard lock(_state->Lock);
    // Keeps the replaced implementation alive until the lock is released, since its handlers may
    // own handles.
    before = std::exchange(_state->Implementations[name], implementation);
  }
  return JavaObject(std::make_shared<Reference>(_state, name, Reference::Holder::Client, implementation));
}

void FakeJavaBridge::RunCallback(const std::string& interface, const std::string& method,
                                 const JavaArguments& arguments) {
  std::shared_ptr<const JavaInterface> implementation;
  {
    const std::lock_guard lock(_state->Lock);
    // Sharing ownership keeps the implementation alive during the callback, even if the callback
    // replaces it.
    implementation = _state->Implementations[interface];
  }
  if (!implementation) throw InvalidOperationException("Nobody has implemented " + interface + ".");
  RunCallback(*implementation, method, arguments);
}

void FakeJavaBridge::RunCallback(const JavaInterface& implementation, const std::string& method,
                                 const JavaArguments& arguments) {
  const auto found = implementation.Methods.find(method);
  // A method that the implementation does not have is ignored.
  if (found != implementation.Methods.end()) found->second(arguments);
}

FakeJavaBridge::Listener FakeJavaBridge::ListenerOfCalledObject() { return listenerOfCalledObject; }

void FakeJavaBridge::RunOnJavaThread(const std::function<void()>& call) {
  std::exception_ptr failure;
  std::thread([&] {
    isAttached = true;
    try {
      call();
    } catch (...) {
      // An exception that left the thread would end the process, so it is carried over and thrown
      // again in the caller after the join.
      failure = std::current_exception();
    }
  }).join();
  if (failure) std::rethrow_exception(failure);
}

bool FakeJavaBridge::AttachThread() {
  if (MainThread::IsCurrent()) return false;
  // True only if this call did the attaching, so the caller knows whether it has to detach.
  return !std::exchange(isAttached, true);
}

void FakeJavaBridge::DetachThread() { isAttached = false; }

void FakeJavaBridge::FatalError(const std::string& message) {
  const std::lock_guard lock(_state->Lock);
  // Only noted, so the test goes on and can check the message.
  _state->FatalErrors.push_back(message);
}

}  // namespace qs
