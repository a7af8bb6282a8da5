/*
 * Gives each test its own stage and scripted strip, and closes the strip after the test, even if
 * the test has closed it already.
 */
#pragma once

#include <gmock/gmock.h>

#include "client/features/lobby/strip/testing/scripted_strip.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::lobby {

// The viewport is 1920 wide, and a unit is a pixel.
class StripTest : public testing::Test {
 protected:
  // The members exist by now, so the folder is set in time for Open, which reads the templates.
  StripTest() { stage.Platform().Folders->InstalledData = "sandbox/content"; }
  void TearDown() override { strip->Close(); }

  GameTilesView& Open() {
    GameTilesView& view = strip->Open(stage.Canvas());
    stage.Step();
    return view;
  }
  void ScrollTo(float x) {
    strip->SetContentX(x);
    stage.Step();
  }

  // Declared before the strip, so it is destroyed after it.
  Stage stage;
  const std::shared_ptr<ScriptedStrip> strip = Make<ScriptedStrip>();
};

}  // namespace qs::lobby
