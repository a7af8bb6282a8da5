/*
 * Gives user interface tests an engine with a virtual screen and keyboard, a root canvas, and
 * helpers that place parts and play touches. Input goes into a queue first, so each touch helper
 * steps one frame to have it handled.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"

namespace qs {

// A canvas that fills a screen of 1000 by 800 pixels. Places are given in pixels from its bottom left.
class UiTest : public testing::Test {
 protected:
  UiTest() {
    Platform::Use<IScreen>(Screen);
    Platform::Use<IOnScreenKeyboard>(Keyboard);
    // Failures are collected instead of ending the test at once. A test that expects one has to
    // empty the string, or the check in the destructor fails.
    Engine_->Failed() += [this](std::exception_ptr failure) { Failures += MessageOf(failure) + ";"; };
    Root.Add<Canvas>();
    Root.Add<GraphicRaycaster>();
  }
  ~UiTest() override {
    // The engine goes first, while the platform is still set up, so that failures during its
    // shutdown are counted too. Input and Root must not be used after this.
    Engine_.reset();
    Platform::Clear();
    EXPECT_EQ(Failures, "");
  }

  template <class T>
  T& Add(const Rectangle& area, GameObject* parent = nullptr) {
    GameObject& made = (parent ? *parent : Root).AddChild("part");
    made.Rect().SetSizeDelta(area.Size());
    // The centre is set in canvas pixels, also for a part inside another: {100, 100, 50, 50} is
    // centred at (125, 125) wherever its parent lies.
    made.Rect().SetPosition(area.Center());
    return made.GetOrAdd<T>();
  }

  void Step(int frames = 1, float seconds = 0.1f) {
    while (frames-- > 0) Engine_->Step(seconds);
  }
  void Press(Vector2 at, int finger = 0) {
    Input.PressPointer(finger, at);
    Step();
  }
  void Move(Vector2 to, int finger = 0) {
    Input.MovePointer(finger, to);
    Step();
  }
  void Release(Vector2 at, int finger = 0) {
    Input.ReleasePointer(finger, at);
    Step();
  }
  // Takes two frames, 0.2 seconds in all.
  void Tap(Vector2 at) {
    Press(at);
    Release(at);
  }

  std::shared_ptr<VirtualScreen> Screen = std::make_shared<VirtualScreen>(1000, 800);
  std::shared_ptr<VirtualKeyboard> Keyboard = std::make_shared<VirtualKeyboard>();
  // Has to stand before Input and Root, which refer into it.
  std::shared_ptr<Engine> Engine_ = Make<Engine>();
  InputSystem& Input = Engine_->Get<InputSystem>();
  GameObject& Root = Engine_->GetScene().Create("Canvas");
  std::string Failures;
};

}  // namespace qs
