#include <gtest/gtest.h>

#include <cmath>
#include <cstdint>
#include <fstream>
#include <iterator>
#include <vector>

#include "client/gui/effects/mesh_graphic.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/temporary_folder.h"
#include "engine/testing/stage.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

// Red grows to the right and green upwards. Blue is full, unlike in the background.
std::shared_ptr<Texture> MakeGradient(int side) {
  std::vector<std::uint8_t> pixels(4 * side * side, 255);
  for (int i = 0; i < side * side; ++i) {
    pixels[4 * i] = static_cast<std::uint8_t>(i % side * 256 / side);
    pixels[4 * i + 1] = static_cast<std::uint8_t>(i / side * 256 / side);
  }
  const auto texture = Make<Texture>(side, side);
  texture->Upload(std::move(pixels));
  return texture;
}

Picture PaintScreen(Stage& stage) {
  const TemporaryFolder folder;
  SaveScreenshot(stage.Engine().GetScene(), stage.Screen(), folder / "screen.png");
  std::ifstream file(folder / "screen.png", std::ios::binary);
  return Picture::Decode({std::istreambuf_iterator<char>(file), {}}).value();
}

TEST(PainterTest, PaintsALargeTextureOnABentMeshThatCoversTheScreen) {
  Stage stage;
  stage.Screen().Resize(1280, 720);
  auto& graphic = stage.Canvas().AddChild("Bent").Add<effects::MeshGraphicRawTexture>();
  graphic.Rect().Stretch();
  graphic.Texture = MakeGradient(1024);
  const auto mesh = Make<Mesh>();
  // The top edge is shifted to the right by a tenth of the width.
  mesh->Vertices = {{0, 0, 0}, {0.1f, 1, 0}, {1, 1, 0}, {0.9f, 0, 0}};
  mesh->Uvs[0] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  mesh->Triangles() = {0, 1, 2, 2, 3, 0};
  graphic.Mesh = mesh;
  stage.Step();

  const Picture screen = PaintScreen(stage);
  int wrongPixels = 0;
  for (int y = 1; y < 719; ++y) {
    for (int x = 130; x < 1150; ++x) {
      const double v = y / 720.0, u = (x / 1280.0 - 0.1 * v) / 0.9;
      const std::uint8_t* pixel = &screen.Pixels[4 * (y * screen.Width + x)];
      wrongPixels += std::abs(pixel[0] - 256 * u) > 3 || std::abs(pixel[1] - 256 * v) > 3 || pixel[2] != 255;
    }
  }
  EXPECT_EQ(wrongPixels, 0);
}

}  // namespace
}  // namespace qs::sandbox
