#pragma once

#include <gtest/gtest.h>

#include <exception>
#include <functional>
#include <iostream>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/container.h"
#include "engine/assets/grown.h"
#include "engine/engine.h"
#include "engine/testing/part.h"
#include "engine/testing/reach.h"

namespace qs {

class ErrorWatch;
class FakeDevice;
class FakeJavaBridge;
class FakePlatform;
class FakePreferences;
class FakeWebViews;
class RecordingLog;
class ScriptedBackend;
class ScriptedFiles;
class ScriptedPushServer;
class ScriptedRandom;
class TestClock;
class VirtualKeyboard;
class VirtualScreen;

// A whole device on a bench, on which a test plays the client as its player would, and its world as it likes.
//
//   Stage stage;
//   stage.Backend().Answer("POST /missions", "missions/expired_chase.json");
//   auto& screen = stage.Open<MissionsView>();
//   stage.Tap("ReviveButton");
//   EXPECT_EQ(stage.TextOf("Balance"), "5");
//
// Nothing moves by itself: each gesture takes the frames that it needs, and Step and Wait let time pass. What the
// player could not do throws a StageException that says why.
//
// At the end the test fails for every error in the log, failure of a task that nobody awaited and exception of a hook
// that it did not expect.
class Stage {
 public:
  static constexpr float kFrameSeconds = 1.0f / 32;  // exact, so that sums of it are

  Stage();
  Stage(const Stage&) = delete;
  ~Stage() {
    for (const std::string& each : End()) ADD_FAILURE() << each;
    const bool isFailing = testing::Test::HasFailure() || std::uncaught_exceptions() > 0;
    if (isFailing && !_unanswered.empty()) std::cout << "The backend had no answer to:\n" << _unanswered;
  }

  void Step(int frames = 1);
  void Wait(float seconds);
  // Throws when the condition doesn't hold in time.
  void WaitUntil(const std::function<bool()>& condition, float seconds = 10,
                 Part::Place asked = Part::Place::current());

  // Shows a view that grew from its class, or a copy of a template, and lets it live through its first frame.
  template <class View>
  View& Open(Growth growth = Growth::Full) {
    return *Open(*GrowTemplate<View>(growth)).template Get<View>();
  }
  GameObject& Open(const GameObject& original);
  GameObject& Open(std::string_view templateJson);
  // What it stands on.
  GameObject& Canvas();

  GameObject& Find(const Part& part) const;

  // Parts have names, or are given themselves, or both: "CloseButton", view.CloseButton, {row, "BuyButton"}.
  void Tap(const Part& part);
  void Tap(const Part& within, const std::string& path, Part::Place asked = Part::Place::current()) {
    Tap(Part(within, path, asked));
  }
  // Why a tap would not reach it, or nothing.
  std::string WhyNotTap(const Part& part) const { return Reach::ForTap(Find(part)).WhyNot; }
  bool CanTap(const Part& part) const { return WhyNotTap(part).empty(); }
  void TapAt(Vector2 screenPoint);
  void Drag(const Part& part, Vector2 by);
  // Replaces the text of an input field, and submits it.
  void Type(const Part& field, std::string text);
  void PressBack();

  // The first text on the part or below it.
  std::string TextOf(const Part& part) const;
  std::string TextOf(const Part& within, const std::string& path, Part::Place asked = Part::Place::current()) const {
    return TextOf(Part(within, path, asked));
  }
  // Whether the player sees a text that holds these words.
  bool Shows(std::string_view words) const;
  std::vector<std::string> Texts() const;

  // Has the animator on the part, or the first below it, raise an event now.
  void RaiseEvent(const Part& part, std::string_view event);

  // The test expects an error whose text holds these words, before or after this call. It fails when none comes.
  void ExpectError(std::string words);

  qs::Container& Container() { return *_container; }
  qs::Engine& Engine() { return *_engine; }
  TestClock& Clock() { return *_clock; }
  ScriptedBackend& Backend() { return *_backend; }
  ScriptedPushServer& PushServer() { return *_pushServer; }
  VirtualScreen& Screen() { return *_screen; }
  VirtualKeyboard& Keyboard() { return *_keyboard; }
  // The rest of what a device offers: Log, Files, Preferences, Random, Java...
  FakePlatform& Platform() { return *_platform; }

 private:
  Vector2 Reached(const Reach& reach, const Part& part, const char* gesture) const;
  // Ends all that runs, and tells what went wrong and nobody expected.
  std::vector<std::string> End();

  std::shared_ptr<TestClock> _clock;
  std::shared_ptr<FakePlatform> _platform;
  std::shared_ptr<ErrorWatch> _errors;
  std::shared_ptr<ScriptedBackend> _backend;
  std::shared_ptr<ScriptedPushServer> _pushServer;
  std::shared_ptr<VirtualScreen> _screen;
  std::shared_ptr<VirtualKeyboard> _keyboard;
  std::shared_ptr<qs::Engine> _engine;
  std::shared_ptr<qs::Container> _container;
  Handle<GameObject> _canvas;
  std::string _unanswered;
};

}  // namespace qs
