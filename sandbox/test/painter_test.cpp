/*
 * Paints small scenes with the sandbox's software and checks single pixels or the extent of what
 * was painted. A test sets up a Stage, steps it so that its objects take effect, and then calls
 * PaintScreen, which goes through a PNG file and so covers saving as well. Row 0 of a Picture is
 * the bottom of the screen, while script games count y from the top; the helpers of those tests
 * convert between the two.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstdint>
#include <fstream>
#include <iterator>
#include <set>
#include <utility>
#include <vector>

#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "client/gui/effects/mesh_graphic.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/testing/device/temporary_folder.h"
#include "engine/testing/stage.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "sandbox/games/media_files.h"
#include "sandbox/games/native_libraries.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

// Red grows to the right and green upwards. Blue is full, unlike in the background.
std::shared_ptr<Texture> MakeGradient(int side) {
  // Filling with 255 leaves blue and opacity at full, so only red and green are written below.
  std::vector<std::uint8_t> pixels(4 * side * side, 255);
  for (int i = 0; i < side * side; ++i) {
    // With 8 columns each step is 32: column 2 gets 64 and column 5 gets 160.
    // SmoothsATintedPartOfATexture relies on these two.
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
  // The picture is decoded into memory before the temporary folder goes. A file that cannot be
  // decoded makes value() throw, which fails the test.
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
    // The slanted sides reach from 0 to 128 on the left and from 1152 to 1280 on the right, so the
    // columns between 130 and 1150 are covered in every row.
    for (int x = 130; x < 1150; ++x) {
      // Reverses the shift of the mesh, where x = 0.1 * v + 0.9 * u. In the middle of the screen v
      // is 0.5 and u = (0.5 - 0.05) / 0.9 = 0.5, so red and green should both be near 128.
      const double v = y / 720.0, u = (x / 1280.0 - 0.1 * v) / 0.9;
      const std::uint8_t* pixel = &screen.Pixels[4 * (y * screen.Width + x)];
      wrongPixels += std::abs(pixel[0] - 256 * u) > 3 || std::abs(pixel[1] - 256 * v) > 3 || pixel[2] != 255;
    }
  }
  EXPECT_EQ(wrongPixels, 0);
}

TEST(PainterTest, SmoothsATintedPartOfATexture) {
  Stage stage;
  stage.Screen().Resize(400, 400);
  auto& image = stage.Canvas().AddChild("Part").Add<RawImage>();
  image.Rect().Stretch();
  image.SetTexture(MakeGradient(8));
  // Half of the texture's width from a quarter on: columns 2 to 5 of the eight.
  image.UvRect = Rectangle{0.25f, 0.25f, 0.5f, 0.5f};
  image.SetColor({1, 1, 0.5f, 1});
  stage.Step();

  const Picture screen = PaintScreen(stage);
  std::set<std::uint8_t> reds;
  for (int x = 0; x < 400; ++x) {
    const std::uint8_t* pixel = &screen.Pixels[4 * (200 * screen.Width + x)];
    reds.insert(pixel[0]);
    // The tint halves the full blue of the gradient, 255 * 0.5.
    ASSERT_NEAR(pixel[2], 127, 1);
  }
  // Without smoothing there would be four shades of red, one for each column.
  EXPECT_GT(reds.size(), 50u) << "the part is only four pixels wide";
  // At the edge of the part, mixing with column 1 would bring red down to about 48. The limits of
  // 64 and 160 therefore also show that nothing from outside the part bleeds in.
  EXPECT_GE(*reds.begin(), 64 - 1);
  EXPECT_LE(*reds.rbegin(), 160 + 1);
}

TEST(PainterTest, TurnsAndNarrowsTextWithItsObject) {
  Stage stage;
  stage.Screen().Resize(400, 400);
  auto& text = stage.Canvas().AddChild("Words").Add<Text>();
  text.Rect().SetSizeDelta({300, 40});
  text.SetText("MMMMMMMMMM");
  // Gives the number of columns and of rows that hold any bright pixel, so the gaps between the
  // letters do not count towards the width.
  const auto sizeOfPaint = [&] {
    stage.Step();
    const Picture screen = PaintScreen(stage);
    std::set<int> columns, rows;
    for (int i = 0; i < 400 * 400; ++i) {
      if (screen.Pixels[4 * i] < 200) continue;
      columns.insert(i % 400);
      rows.insert(i / 400);
    }
    return std::pair(columns.size(), rows.size());
  };
  const auto [width, height] = sizeOfPaint();
  EXPECT_GT(width, 3 * height);
  text.Rect().SetLocalEuler({0, 0, 90});
  const auto [turnedWidth, turnedHeight] = sizeOfPaint();
  // After a quarter turn, width and height change places. Two pixels of tolerance allow for the
  // edges of the glyphs.
  EXPECT_NEAR(turnedWidth, height, 2);
  EXPECT_NEAR(turnedHeight, width, 2);
  text.Rect().SetLocalEuler({});
  text.Rect().SetLocalScale({0.5f, 1, 1});
  const auto [narrowWidth, narrowHeight] = sizeOfPaint();
  EXPECT_NEAR(narrowWidth, width / 2, 2);
  EXPECT_EQ(narrowHeight, height);
  // A width of zero must simply paint nothing.
  text.Rect().SetLocalScale({0, 1, 1});
  EXPECT_EQ(sizeOfPaint().first, 0);
}

TEST(PainterTest, MarksWhereAPhysicalKeyboardWrites) {
  Stage stage;
  stage.Screen().Resize(400, 100);
  Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  auto& text = stage.Canvas().AddChild("Name").Add<Text>();
  text.Rect().Stretch();
  auto& field = text.Owner().Add<InputField>();
  field.TextComponent = &text;
  field.SetText("Ada");
  stage.Step();
  const Picture before = PaintScreen(stage);
  // The leftmost column that has changed.
  const auto findCaret = [&] {
    const Picture after = PaintScreen(stage);
    for (int x = 0; x < after.Width; ++x) {
      for (int y = 0; y < after.Height; ++y) {
        const int pixel = 4 * (y * after.Width + x);
        // Comparing the red bytes is enough here. Columns form the outer loop, so the first
        // difference found is the leftmost.
        if (after.Pixels[pixel] != before.Pixels[pixel]) return x;
      }
    }
    return -1;
  };
  // Without focus nothing may change between two pictures, or the positions found below would say
  // nothing about the caret.
  EXPECT_EQ(findCaret(), -1);
  field.Activate();
  const int end = findCaret();
  EXPECT_GT(end, 0);
  // The key is handled during the step, after which the caret stands before the last letter and so
  // further to the left.
  stage.Engine().Get<InputSystem>().PressKey(Key::Left);
  stage.Step();
  EXPECT_LT(findCaret(), end);
}

TEST(PainterTest, PutsCapitalsInTheMiddleOfTheirLine) {
  Stage stage;
  stage.Screen().Resize(400, 400);
  auto& text = stage.Canvas().AddChild("Words").Add<Text>();
  text.Rect().SetSizeDelta({400, 200});
  text.FontSize = 100;
  text.TextAlignment = Alignment::MiddleCenter;
  text.SetText("HH");
  stage.Step();

  const Picture screen = PaintScreen(stage);
  std::set<int> rows;
  for (int i = 0; i < 400 * 400; ++i) {
    if (screen.Pixels[4 * i] > 200) rows.insert(i / 400);
  }
  // Stops the test if hardly anything was painted; with no rows at all, begin() and rbegin() could
  // not be read.
  ASSERT_GT(rows.size(), 50u);
  // The mean of the highest and the lowest painted row is the middle of the capitals, which should
  // be the middle of the 400 rows.
  EXPECT_NEAR((*rows.begin() + *rows.rbegin()) / 2, 200, 2);
}

TEST(PainterTest, PaintsAScriptGame) {
  using script_rendering::LayerScene;
  Stage stage;
  stage.Screen().Resize(840, 525);  // half of the game's size
  LayerScene layer;
  const auto paletted = Make<Material>("Palette");
  // Red, green and blue; the texture below holds positions in this row instead of colours.
  const auto colors = Make<Texture>(3, 1);
  colors->Upload({255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255});
  paletted->Set("_Palette", colors);
  paletted->Set(Material::kClipsBySecondUvs, 1);
  const auto numbers = Make<Texture>(2, 2, TextureFormat::Alpha8);
  numbers->Upload({0, 1, 2, 0});  // the game's textures start with the top row
  // Smoothing would mix the numbers: halfway between 0 and 2 lies 1, which is green and not a
  // blend of red and blue.
  numbers->Filter = TextureFilter::Point;
  layer.Materials.InsertDynamicTextureAsset(numbers, 7, *paletted);
  layer.AddTexture(8);
  layer.Masks.LoadMask(std::make_shared<script_rendering::MaskMaterial>(script_rendering::MaskMaterial{90, 5, {1}, 1}));
  // The mask spans x from 400 to 700 and the masked sprite from 300 to 500, so the sprite may show
  // only from 400 on. The points 390 and 410 lie on either side of that edge.
  layer.PlaceMask(90, {400, 0, 300, 1050});

  auto square = LayerScene::SpriteOf(1, 7, {100, 100, 200, 200});
  auto masked = LayerScene::SpriteOf(2, 8, {300, 400, 200, 200});
  masked.SpriteMaskInfo = {.MaskMode = 0, .MaskRootId = 5, .MaskBank = 1, .MaskBits = 1};
  auto faded = LayerScene::SpriteOf(3, 8, {200, 200, 100, 100});
  faded.Opacity = 0.5f;
  // The faded sprite is handed over first and still has to appear on top of the square, so its Z
  // decides and not the order of the commands.
  faded.Z = -1;
  for (auto* each : {&faded, &square, &masked}) layer.Objects.ProcessSpriteCommand(*each);
  stage.Step();

  const Picture screen = PaintScreen(stage);
  const auto at = [&](int x, int y) {  // in the game
    // The screen has half the game's size and its rows start at the bottom: the game's point (120,
    // 120) is column 60 of row 524 - 60 = 464.
    const std::uint8_t* pixel = &screen.Pixels[4 * ((524 - y / 2) * screen.Width + x / 2)];
    return Color32(pixel[0], pixel[1], pixel[2]);
  };
  EXPECT_EQ(at(120, 120), Color32(255, 0, 0));
  EXPECT_EQ(at(280, 120), Color32(0, 255, 0));
  EXPECT_EQ(at(120, 280), Color32(0, 0, 255));
  EXPECT_EQ(at(250, 250).R, 255);
  // Half-opaque white over the red corner of the square: red stays at 255, while green rises from
  // 0 to about 128.
  EXPECT_NEAR(at(250, 250).G, 128, 1);
  EXPECT_EQ(at(390, 500), at(1600, 20));  // outside the mask
  EXPECT_EQ(at(410, 500), Color32(255, 255, 255));
}

TEST(PainterTest, PaintsAVideoOfAScriptGame) {
  using script_rendering::LayerScene;
  Stage stage;
  UseNativeLibraries();
  stage.Screen().Resize(840, 525);
  LayerScene layer;
  auto& videos = layer.LayerCamera.Owner().Add<script_rendering::VideoManager>();
  videos.YuvMaterialTemplate = Make<Material>("Yuv");
  videos.YuvaMaterialTemplate = Make<Material>("Yuva");
  stage.Step();

  constexpr Color32 kRed{200, 30, 40}, kGreen{20, 180, 60}, kNothing{0, 0, 0, 0};
  const std::vector<Color32> first(4 * 4, kGreen);
  std::vector<Color32> second = first;
  std::fill_n(second.begin(), 8, kRed);  // the upper half
  const auto load = [&](std::uint32_t hash, const std::vector<std::vector<Color32>>& frames) {
    const std::string file = MakeVideoFile(4, 4, frames);
    layer.Materials.InsertDynamicVideoAsset({file.begin(), file.end()}, hash, 4, 4);
  };
  load(7, {first, second});
  // A single frame without any opacity, to show that the background is seen through the video.
  load(8, {std::vector<Color32>(4 * 4, kNothing)});

  const auto show = [&](std::uint32_t frame) {
    for (const std::uint32_t video : {7u, 8u}) {
      // Video 7 starts at x = 100 and video 8 at x = 500, so the points at 200 and 600 below lie
      // in the middle of each.
      auto sprite = LayerScene::SpriteOf(video, video, {100 + 400.0f * static_cast<float>(video - 7), 100, 200, 200});
      sprite.Animate = true;
      sprite.Frame = frame;
      layer.Objects.ProcessSpriteCommand(sprite);
    }
    videos.PrepareFrameRender();
    layer.Objects.EndFrame();
    stage.Step();
    return PaintScreen(stage);
  };
  const auto isNear = [](const Picture& screen, int x, int y, Color32 color) {  // in the game
    const std::uint8_t* pixel = &screen.Pixels[4 * ((524 - y / 2) * screen.Width + x / 2)];
    // The colours have been through the video's encoding, so they are compared with a small
    // tolerance.
    return std::abs(pixel[0] - color.R) < 4 && std::abs(pixel[1] - color.G) < 4 && std::abs(pixel[2] - color.B) < 4;
  };
  EXPECT_TRUE(isNear(show(0), 200, 120, kGreen));
  // Frame 2 of the game is therefore frame 1 of the video, the one with the red upper half.
  const Picture screen = show(2);  // the video has half of the game's frame rate
  EXPECT_TRUE(isNear(screen, 200, 120, kRed));
  EXPECT_TRUE(isNear(screen, 200, 280, kGreen));
  // The corner of the screen, which no sprite covers, serves as the sample of the background.
  const std::uint8_t* background = &screen.Pixels[0];
  EXPECT_TRUE(isNear(screen, 600, 200, {background[0], background[1], background[2]}));
}

}  // namespace
}  // namespace qs::sandbox
