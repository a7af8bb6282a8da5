/*
 * Turns named parts into points on the screen and plays them to the input system as one finger or
 * the back key. Tap, Hold and Drag first wait in Reached until the part can be reached and rests,
 * then press at that point; TapAt and DragAt skip this wait. Moves are spread over frames, and
 * each gesture ends one frame after its release, so gestures that are awaited in turn do not
 * overlap.
 */
#include "sandbox/walk/hand.h"

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/scene.h"
#include "engine/testing/reach.h"
#include "engine/waits.h"

namespace qs::sandbox {
namespace {

constexpr int kFinger = 0;
constexpr int kTapFrames = 3;
constexpr int kDragFrames = 12;
constexpr float kStill = 2;      // pixels of motion in a frame that a finger does not mind
constexpr int kStillFrames = 2;  // a screen that has just opened can still adapt to the screen's shape

using FindReach = Reach (*)(GameObject&);

// Also says why if the part does not exist.
Reach ReachOf(const Scene& scene, const Part& part, FindReach find) {
  try {
    return find(FindPart(scene, part));
  } catch (const StageException& failure) {
    return {{}, failure.what()};
  }
}

// Returns the point for the finger.
Task<Vector2> Reached(const Scene& scene, Part part, FindReach find) {
  const double start = Engine::Current().Time().SinceStart;
  int stillFrames = 0;
  // Looks once per frame. The first look has nothing to compare with, so a part needs at least
  // three looks at nearly the same point before it counts as still. A jump of 2 pixels or more, or
  // a look that fails, starts the count at 0 again.
  for (Reach before{{}, "not tried yet"};; co_await NextFrame()) {
    const Reach reach = ReachOf(scene, part, find);
    const bool isStill = reach && before && (reach.Point - before.Point).Length() < kStill;
    stillFrames = isStill ? stillFrames + 1 : 0;
    if (stillFrames == kStillFrames) co_return reach.Point;
    before = reach;
    // Patience is checked after the look, so a part that comes to rest in the last frame is still
    // accepted.
    if (Engine::Current().Time().SinceStart - start < Hand::kPatience) continue;
    const std::string path = PathOf(FindPart(scene, part));  // throws if it is missing
    throw StageException(path + " is out of reach: " + (reach ? "it keeps moving" : reach.WhyNot), part.Asked);
  }
}

}  // namespace

std::string Hand::WhyNotTap(const Part& part) const { return ReachOf(_engine.GetScene(), part, &Reach::ForTap).WhyNot; }
bool Hand::CanDrag(const Part& part) const {
  return static_cast<bool>(ReachOf(_engine.GetScene(), part, &Reach::ForDrag));
}

Task<Vector2> Hand::Find(Part part) { return Reached(_engine.GetScene(), std::move(part), &Reach::ForTap); }

Task<> Hand::Tap(Part part) { co_await TapAt(co_await Find(std::move(part))); }

Task<> Hand::Hold(Part part, double seconds) {
  const Vector2 point = co_await Find(std::move(part));
  auto& input = _engine.Get<InputSystem>();
  input.PressPointer(kFinger, point);
  co_await Delay(TimeSpan::FromSeconds(seconds));
  input.ReleasePointer(kFinger, point);
  co_await NextFrame();
}

Task<> Hand::Drag(Part part, Vector2 by) {
  const Vector2 start = co_await Reached(_engine.GetScene(), std::move(part), &Reach::ForDrag);
  co_await DragAt(start, start + by);
}

Task<> Hand::TapAt(Vector2 point) { return Move(point, point, kTapFrames); }

Task<> Hand::DragAt(Vector2 from, Vector2 to) { return Move(from, to, kDragFrames); }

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
    // A tap sends no motion at all. A drag over 120 pixels in 12 frames moves 10 pixels per frame,
    // and the last step puts the finger on the end point before it is lifted.
    if (to != from)
      input.MovePointer(kFinger, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
  }
  input.ReleasePointer(kFinger, to);
  co_await NextFrame();
}

// What leads further into a screen comes last.
GameObject* FindExit(const Scene& scene) {
  // The names are the outer loop, so a "Close" anywhere in the scene wins over a "Claim" that the
  // scene lists earlier. Names have to match in full, and a button that is covered is passed over
  // in favour of the next.
  const auto handlers = scene.FindAll<IPointerClickHandler>();
  for (const char* exit : {"Close", "CloseButton", "_closeButton", "Leave", "Exit", "Quit", "Ok", "OkButton", "Claim",
                           "ClaimButton", "Collect", "Continue", "Lab", "RevealAll", "Open", "SpinButton", "Next"}) {
    for (auto* each : handlers) {
      GameObject& part = dynamic_cast<Component*>(each)->Owner();
      if (part.Name() == exit && Reach::ForTap(part)) return &part;
    }
  }
  return nullptr;
}

}  // namespace qs::sandbox
