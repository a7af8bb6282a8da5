#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs {

// An engine that a test steps by hand. A failure inside it fails the test, unless the test calls TakeFailures.
class MotionTest : public testing::Test {
 protected:
  MotionTest() {
    _engine->Failed() += [this](std::exception_ptr failure) { _failures += MessageOf(failure) + ";"; };
  }
  ~MotionTest() override { EXPECT_EQ(_failures, ""); }

  void Step(float seconds, int frames = 1) {
    while (frames-- > 0) _engine->Step(seconds);
  }
  GameObject& Create(const std::string& name) { return _engine->GetScene().Create(name); }
  std::string TakeFailures() { return std::exchange(_failures, {}); }

  // The words logged by callbacks.
  std::string Log;
  std::string TakeLog() { return std::exchange(Log, {}); }
  Action Say(std::string what) {
    return [this, what = std::move(what)] { Log += what + " "; };
  }

  std::shared_ptr<Engine> _engine = Make<Engine>();

 private:
  std::string _failures;
};

}  // namespace qs
