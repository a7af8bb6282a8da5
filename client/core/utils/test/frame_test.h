#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <utility>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::utils {

class Host : public Component {};

// An engine with frames of a quarter of a second, and callbacks that append words to a string.
class FrameTest : public testing::Test {
 protected:
  void Step(int frames = 1) {
    while (frames-- > 0) _engine->Step(0.25f);
  }
  Action Say(const char* word) {
    return [this, word] { Said += word; };
  }
  std::string Take() { return std::exchange(Said, {}); }

  std::string Said;
  std::shared_ptr<Engine> _engine = Make<Engine>();
  Host& _host = _engine->GetScene().Create("host").Add<Host>();
};

}  // namespace qs::utils
