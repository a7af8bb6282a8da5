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

// A simulated device. A test uses it to operate the client as a player would, and to script the outside world.
//
//   Stage stage;
//   stage.Backend().Answer("POST /missions", "missions/expired_chase.json");
//   auto& screen = stage.Open<MissionsView>();
//   stage.Tap("ReviveButton");
//   EXPECT_EQ(stage.TextOf("Balance"), "5");
//
// Time passes only on request: each gesture runs the frames that it needs, and Step and Wait run more. An action that
// the player could not do throws a StageException with the reason.
//
// At the end, the test fails for each unexpected error: an error in the log, a failed task that was never awaited, or
// an exception from a hook.
class Stage {
 public:
  static constexpr float kFrameSeconds = 1.0f / 32;  // exact as a float, so sums of it are exact too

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

  // Shows a view generated from its class, or a copy of a template, and runs its first frame.
  template <class View>
  View& Open(Growth growth = Growth::Full) {
    return *Open(*GrowTemplate<View>(growth)).template Get<View>();
  }
  GameObject& Open(const GameObject& original);
  GameObject& Open(std::string_view templateJson);
  // The canvas on which views are opened.
  GameObject& Canvas();

  GameObject& Find(const Part& part) const;

  // A part is given by name, by reference, or both: "CloseButton", view.CloseButton, {row, "BuyButton"}.
  void Tap(const Part& part);
  void Tap(const Part& within, const std::string& path, Part::Place asked = Part::Place::current()) {
    Tap(Part(within, path, asked));
  }
  // Why a tap would not reach the part; empty if it would.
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
  // Whether a visible text contains these words.
  bool Shows(std::string_view words) const;
  std::vector<std::string> Texts() const;

  // Makes the animator on the part, or the first one below it, raise an event now.
  void RaiseEvent(const Part& part, std::string_view event);

  // Expects an error that contains these words, before or after this call. The test fails if no such error occurs.
  void ExpectError(std::string words);
  // The errors since the last call. They no longer fail the test, so it must judge them itself.
  std::vector<std::string> TakeErrors();

  qs::Container& Container() { return *_container; }
  qs::Engine& Engine() { return *_engine; }
  TestClock& Clock() { return *_clock; }
  ScriptedBackend& Backend() { return *_backend; }
  ScriptedPushServer& PushServer() { return *_pushServer; }
  VirtualScreen& Screen() { return *_screen; }
  VirtualKeyboard& Keyboard() { return *_keyboard; }
  // The other fake platform services: Log, Files, Preferences, Random, Java...
  FakePlatform& Platform() { return *_platform; }

 private:
  Vector2 Reached(const Reach& reach, const Part& part, const char* gesture) const;
  // Shuts everything down. Returns the unexpected errors, and the expected ones that never occurred.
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
