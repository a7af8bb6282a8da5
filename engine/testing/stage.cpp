/*
 * Runs an engine for a test, frame by frame, with the clock, network, screen and keyboard
 * replaced. Here time moves only in Step, which the gestures, the waits and Open call. Gestures on
 * a part ask Reach for a point and then feed the input system. Requests that cannot be met throw
 * StageException with the place in the test. End tears everything down and returns the faults;
 * afterwards there is no engine, so methods that use it must not be called.
 */
#include "engine/testing/stage.h"

#include <cmath>

#include "base/json.h"
#include "engine/assets/assets.h"
#include "engine/assets/template_reader.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/motion/animator.h"
#include "engine/platform.h"
#include "engine/scene/component_types.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/error_watch.h"
#include "engine/testing/installed.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace qs {
namespace {

constexpr int kFinger = 0;
constexpr int kDragFrames = 8;

InputSystem& Input() { return Engine::Current().Get<InputSystem>(); }

}  // namespace

Stage::Stage()
    : _clock(std::make_shared<TestClock>()),
      _platform(std::make_shared<FakePlatform>()),
      _errors(Make<ErrorWatch>(_platform->Log)),
      _backend(Installed<IWebTransport, ScriptedBackend>()),
      _pushServer(Installed<IWebSocketConnectionFactory, ScriptedPushServer>()),
      _screen(Installed<IScreen, VirtualScreen>()),
      _keyboard(Installed<IOnScreenKeyboard, VirtualKeyboard>()),
      _engine(Make<qs::Engine>()),
      _container(Make<qs::Container>()) {
  qs::Clock::Use(_clock);
  _errors->Watch(*_engine);
  _engine->Get<InputSystem>().AllowSecondTaps();
  // Polled as part of the engine's frame, so scripted delays pass only as the test steps.
  _engine->At(Moment::Begin) += [this] {
    _backend->Poll();
    _pushServer->Poll();
  };
  qs::Platform::BindTo(*_container);
  InjectComponentsFrom(_container);
}

std::vector<std::string> Stage::End() {
  Scene& scene = _engine->GetScene();
  // Destroying may change the roots, even add some, so this takes the last one anew each time,
  // while the engine and container still exist.
  while (!scene.Roots().empty()) {
    Destroy(*scene.Roots().back());
    scene.DestroyMarked();
  }
  _container.reset();
  _engine.reset();
  qs::Clock::Use(nullptr);
  _unanswered = _backend->Unexpected();
  // Read last, so that errors raised during the teardown count too.
  return _errors->Faults();
}

void Stage::Step(int frames) {
  constexpr TimeSpan kFrame(static_cast<std::int64_t>(kFrameSeconds * TimeSpan::kTicksPerSecond));
  for (; frames > 0; --frames) {
    // The clock goes first, so that code in the frame reads the new time.
    _clock->Advance(kFrame);
    _engine->Step(kFrameSeconds);
  }
}

// Rounds up: time for 2.1 frames takes 3.
void Stage::Wait(float seconds) { Step(static_cast<int>(std::ceil(seconds / kFrameSeconds))); }

void Stage::WaitUntil(const std::function<bool()>& condition, float seconds, Part::Place asked) {
  // The condition is tried before the first frame and after each one. Time for 2.9 frames allows
  // 2, thus three tries.
  for (int frames = static_cast<int>(seconds / kFrameSeconds); !condition(); --frames) {
    if (frames == 0) throw StageException("It did not happen in " + std::to_string(seconds) + " seconds.", asked);
    Step();
  }
}

GameObject& Stage::Canvas() {
  // Made on first use, then shared by all that Open creates.
  if (!_canvas) {
    GameObject& canvas = _engine->GetScene().Create("Stage");
    canvas.Add<qs::Canvas>();
    canvas.Add<GraphicRaycaster>();
    _canvas = &canvas;
  }
  return *_canvas;
}

GameObject& Stage::Open(const GameObject& original) {
  GameObject& opened = Instantiate(original, &Canvas());
  Step();
  return opened;
}

GameObject& Stage::Open(std::string_view templateJson) {
  return Open(*ReadTemplate(Json::Parse(templateJson), Assets::Current()));
}

GameObject& Stage::Find(const Part& part) const { return FindPart(_engine->GetScene(), part); }

Vector2 Stage::Reached(const Reach& reach, const Part& part, const char* gesture) const {
  if (reach) return reach.Point;
  throw StageException(std::string("Cannot ") + gesture + " " + PathOf(Find(part)) + ": " + reach.WhyNot, part.Asked);
}

void Stage::Tap(const Part& part) { TapAt(Reached(Reach::ForTap(Find(part)), part, "tap")); }

void Stage::TapAt(Vector2 screenPoint) {
  Input().PressPointer(kFinger, screenPoint);
  // The press gets a frame of its own, so that the engine runs once with the finger down.
  Step();
  Input().ReleasePointer(kFinger, screenPoint);
  Step();
}

void Stage::Drag(const Part& part, Vector2 by) {
  const Vector2 start = Reached(Reach::ForDrag(Find(part)), part, "drag");
  Input().PressPointer(kFinger, start);
  Step();
  for (int i = 1; i <= kDragFrames; ++i) {
    // With by = (80, 0) the finger moves 10 further in each frame, and the eighth move reaches the
    // full 80 before the release.
    Input().MovePointer(kFinger, start + by * (static_cast<float>(i) / kDragFrames));
    Step();
  }
  Input().ReleasePointer(kFinger, start + by);
  Step();
}

void Stage::Type(const Part& field, std::string text) {
  Tap(field);
  if (!_keyboard->IsVisible()) throw StageException("No keyboard opened for " + PathOf(Find(field)), field.Asked);
  _keyboard->SetText(std::move(text));
  // The field gets a frame to take in the text before it is submitted.
  Step();
  _keyboard->Submit();
  Step();
}

void Stage::PressBack() {
  Input().PressKey(Key::Back);
  Step();
  Input().ReleaseKey(Key::Back);
  Step();
}

std::string Stage::TextOf(const Part& part) const {
  const GameObject& object = Find(part);
  // An input field may have several texts below it, so its own value goes first.
  if (const auto* field = object.Get<InputField>()) return field->GetText();
  const auto* text = object.GetInChildren<Text>(Search::All);
  if (!text) throw StageException(PathOf(object) + " has no text.", part.Asked);
  return text->GetText();
}

std::vector<std::string> Stage::Texts() const {
  std::vector<std::string> texts;
  for (const Text* each : _engine->GetScene().FindAll<Text>()) {
    if (each->IsLive() && !each->GetText().empty()) texts.push_back(each->GetText());
  }
  return texts;
}

bool Stage::Shows(std::string_view words) const {
  const auto texts = Texts();
  // The words must stand in a single text: "Level 5" is not found in "Level" and "5".
  return std::any_of(texts.begin(), texts.end(),
                     [&](const std::string& each) { return each.find(words) != std::string::npos; });
}

void Stage::RaiseEvent(const Part& part, std::string_view event) {
  GameObject& object = Find(part);
  auto* animator = object.GetInChildren<Animator>(Search::All);
  if (!animator) throw StageException(PathOf(object) + " has no animator.", part.Asked);
  // Runs the action without a step; a test that needs a later frame must step itself.
  animator->ExecuteAction(event);
}

void Stage::ExpectError(std::string words) { _errors->Expect(std::move(words)); }
std::vector<std::string> Stage::TakeErrors() { return _errors->Take(); }

}  // namespace qs
