#pragma once

namespace qs {

// The thread on which native code draws. The event number is passed to the function uninterpreted.
class IRenderThread {
 public:
  using Function = void (*)(int event);

  virtual ~IRenderThread() = default;

  // Whether drawing has a thread of its own, which then runs the function later in the frame.
  virtual bool IsSeparate() const = 0;
  virtual void Run(Function function, int event) = 0;

  // Discards all cached graphics state, since native code may have changed anything in the context.
  virtual void InvalidateState() = 0;
};

// Draws everything on the main thread, for a renderer without cached graphics state.
class MainThreadRendering final : public IRenderThread {
 public:
  bool IsSeparate() const override { return false; }
  void Run(Function function, int event) override { function(event); }
  void InvalidateState() override {}
};

}  // namespace qs
