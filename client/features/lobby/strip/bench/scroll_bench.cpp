#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/features/lobby/strip/testing/scripted_strip.h"
#include "engine/device/install.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"

namespace qs::lobby {
namespace {

constexpr float kFrameSeconds = 1.0f / 60;
constexpr float kUnitsPerFrame = 100;  // a fast glide: a tile enters and one leaves about every sixth frame

// One whole frame of the engine, without painting, while the strip runs from end to end and back. The aim: 1,000 tiles
// take at most 1.5 times as long as 50, and need no more views. Run it from the root of the repository.
void StripScrollFrame(benchmark::State& state) {
  Folders folders = Folders::Below((std::filesystem::temp_directory_path() / "quellstar_bench").string());
  folders.InstalledData = "sandbox/content";
  InstallDevice(folders);
  Platform::Use<IScreen>(std::make_shared<VirtualScreen>());
  const auto engine = Make<Engine>();
  bool hasFailed = false;
  engine->Failed() += [&](std::exception_ptr) { hasFailed = true; };
  GameObject& canvas = engine->GetScene().Create("Canvas");
  canvas.Add<Canvas>();
  const auto strip = Make<ScriptedStrip>();
  strip->AddGames(static_cast<int>(state.range(0)));
  strip->Open(canvas);

  const float end = strip->Container().Viewport().Size().X - strip->Container().Content().Size().X;
  float step = -kUnitsPerFrame;
  for (auto _ : state) {
    if (const float next = strip->ContentX() + step; next < end || next > 0) step = -step;
    strip->SetContentX(strip->ContentX() + step);
    engine->Step(kFrameSeconds);
  }
  state.counters["views"] = strip->CountTileViews();
  strip->Close();
  engine->Step(kFrameSeconds);
  if (hasFailed) state.SkipWithError("A frame failed");
}
BENCHMARK(StripScrollFrame)->Arg(50)->Arg(1000);

}  // namespace
}  // namespace qs::lobby
