#pragma once

namespace qs {

// Where native code draws. The function gets the event's number, which only it understands.
class IRenderThread {
 public:
  using Function = void (*)(int event);

  virtual ~IRenderThread() = default;

  // Whether drawing has a thread of its own, which then runs the function later in the frame.
  virtual bool IsSeparate() const = 0;
  virtual void Run(Function function, int event) = 0;

  // Native code may have changed anything in the graphics context, so nothing that is remembered of it counts.
  virtual void InvalidateState() = 0;
};

// Everything is drawn on the main thread. The renderer asks for the version and forgets what it knew when that changed.
class MainThreadRendering final : public IRenderThread {
 public:
  bool IsSeparate() const override { return false; }
  void Run(Function function, int event) override { function(event); }
  void InvalidateState() override { ++_stateVersion; }
  int StateVersion() const { return _stateVersion; }

 private:
  int _stateVersion = 0;
};

}  // namespace qs
