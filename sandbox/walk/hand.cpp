#include "sandbox/walk/hand.h"

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/scene/scene.h"
#include "engine/testing/reach.h"
#include "engine/waits.h"

namespace qs::sandbox {
namespace {

constexpr int kFinger = 0;
constexpr int kTapFrames = 3;
constexpr int kDragFrames = 12;

// Also says why if the part does not exist.
Reach ReachOf(const Scene& scene, const Part& part, Reach (*reachFor)(GameObject&)) {
  try {
    return reachFor(FindPart(scene, part));
  } catch (const StageException& failure) {
    return {{}, failure.what()};
  }
}

// Waits until the part can be reached. Returns the point for the finger.
Task<Vector2> Reached(const Scene& scene, Part part, Reach (*reachFor)(GameObject&)) {
  const double start = Engine::Current().Time().SinceStart;
  while (true) {
    const Reach reach = ReachOf(scene, part, reachFor);
    if (reach) co_return reach.Point;
    if (Engine::Current().Time().SinceStart - start > Hand::kPatience) throw StageException(reach.WhyNot, part.Asked);
    co_await NextFrame();
  }
}

}  // namespace

std::string Hand::WhyNotTap(const Part& part) const { return ReachOf(_engine.GetScene(), part, &Reach::ForTap).WhyNot; }

Task<> Hand::Tap(Part part) {
  const Vector2 point = co_await Reached(_engine.GetScene(), std::move(part), &Reach::ForTap);
  co_await Move(point, point, kTapFrames);
}

Task<> Hand::Drag(Part part, Vector2 by) {
  const Vector2 start = co_await Reached(_engine.GetScene(), std::move(part), &Reach::ForDrag);
  co_await Move(start, start + by, kDragFrames);
}

Task<> Hand::PressBack() {
  auto& input = _engine.Get<InputSystem>();
  input.PressKey(Key::Back);
  co_await NextFrame();
  input.ReleaseKey(Key::Back);
  co_await NextFrame();
}

Task<> Hand::Move(Vector2 from, Vector2 to, int frames) {
  auto& input = _engine.Get<InputSystem>();
  input.PressPointer(kFinger, from);
  for (int i = 1; i <= frames; ++i) {
    co_await NextFrame();
    if (to != from)
      input.MovePointer(kFinger, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
  }
  input.ReleasePointer(kFinger, to);
  co_await NextFrame();
}

}  // namespace qs::sandbox
