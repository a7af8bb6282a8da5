/*
 * Runs the tools as a user would: Place puts one into the scene by its name, and taps on its
 * buttons do the rest. What a tool needs from the game, such as materials or a sound manager, has
 * to be there before Place or before the tap that uses it. The results are read from the scene,
 * the log and the files. The gizmo is no such tool and is created by a direct call.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "client/features/script_rendering/system_tests/screen_size_gizmo.h"
#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/files/archive_writer.h"
#include "engine/files/folders.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"
#include "engine/ui/font.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

// The tools exist only where a scene names them.
class SystemTestsTest : public testing::Test {
 protected:
  GameObject& Place(const char* tool) {
    GameObject& object = _stage.Engine().GetScene().Create(tool);
    object.Add(*ComponentType::Find(tool));
    // Lets the tool start, which creates its buttons.
    _stage.Step();
    return object;
  }

  Stage _stage;
};

TEST_F(SystemTestsTest, ShowTheTexturesOfTheGame) {
  LayerScene layer;
  layer.AddTexture(7);
  layer.AddTexture(8);
  GameObject& tool = Place("BasicTextureTest");
  const GameObject& surface = *tool.FindChild("BasicTextureTest");
  EXPECT_FALSE(surface.IsActive());
  const auto shown = [&](const char* button) {
    _stage.Tap(button);
    return surface.Get<MeshRenderer>()->SharedMaterial();
  };
  // With two keys the index goes from 0 to 1 and back to 0, and "<" leads to 1 again. Both
  // textures are the same white one, but AddTexture makes a material for each, so the materials
  // can be told apart.
  const auto first = shown(">"), second = shown(">");
  EXPECT_NE(first, second);
  EXPECT_EQ(shown("<"), first);
  EXPECT_TRUE(surface.IsActive());
}

TEST_F(SystemTestsTest, PlayTheImageSequencesOfTheGame) {
  LayerScene layer;
  layer.AddTexture(7);
  const std::string path = _stage.Platform().Root / "main.tessaline";
  // Both frames use texture 7 and differ only in the width of their rectangles, 1 and 0.5. The
  // width therefore tells which frame is shown.
  _stage.Platform().Files->Write(path,
                                 SceneFile({SceneNode::ImageSequence(9, {{7, {0, 0, 1, 1}}, {7, {0, 0, 0.5f, 1}}})}));
  TessalineFileContents contents;
  ASSERT_TRUE(TessalineDeserializer(path, layer.Materials, contents).IsValid());

  const Mesh& surface = *Place("ImageSequenceTest").GetInChildren<MeshFilter>()->Shape;
  _stage.Tap("I");
  std::set<float> widths;
  for (int i = 0; i < 10; ++i) {
    _stage.Step();
    // The coordinates are empty until the first frame is shown. Entry 1 is a right corner, so its
    // X is the right edge of the rectangle.
    if (!surface.Uvs[0].empty()) widths.insert(surface.Uvs[0][1].X);
  }
  EXPECT_THAT(widths, ElementsAre(0.5f, 1));
}

TEST_F(SystemTestsTest, UnpackAnArchive) {
  Place("DecompressTest");
  const LogLines lines(LogLevel::Error);
  // The archive does not exist yet, so this tap just logs that.
  _stage.Tap("Test");
  const std::string folder = _stage.Platform().Folders->Persistent;
  std::filesystem::create_directories(folder + "/android_zipped");
  ArchiveWriter archive(folder + "/android_zipped/main.tessaline.tgz");
  archive.Add("main.tessaline", "scene");
  // The archive has to be complete before the second tap reads it.
  archive.Finish();
  _stage.Tap("Test");
  EXPECT_EQ(_stage.Platform().Files->Read(folder + "/android_unzipped/main.tessaline"), "scene");
  EXPECT_THAT(lines(), ElementsAre(EndsWith("File exists: False"), EndsWith("File exists: True")));
}

TEST_F(SystemTestsTest, MeasureHowNumbersAreRead) {
  Place("NumberConversionTest");
  const LogLines lines(LogLevel::Error);
  _stage.Tap("doUintTestNew: 0");
  // The time differs from run to run, so only the text before it is compared.
  EXPECT_THAT(lines(), ElementsAre(HasSubstr("tickCount, new: ")));
}

TEST_F(SystemTestsTest, PlayASound) {
  LayerScene layer;
  // Must come before the tool, which initializes the manager when it starts.
  layer.Root.Add<TessalineSoundManager>();
  GameObject& tool = Place("AudioTest");
  _stage.Tap("Play2");
  // The name holds the instance, 1, and the hash of the sound.
  EXPECT_TRUE(tool.FindChild("PellacorSoundRoot/Sound_1_1252194442"));
}

TEST_F(SystemTestsTest, ClearTheMemory) {
  const std::string folder = _stage.Platform().Root / "icons";
  _stage.Platform().Files->Write(folder + "/assets.json", R"([{"path": "A.asset", "value": {"type": "TextSprites"}}])");
  const auto bundle = Assets::Current().Open(folder);
  // A weak pointer, so that the test itself does not keep the asset in use.
  const std::weak_ptr<TextSprites> unused = bundle->Load<TextSprites>("A");
  Place("ClearMemory");
  EXPECT_FALSE(unused.expired());
  _stage.Tap("Clear");
  // The unloading runs as a task and gets a few steps to finish.
  _stage.Step(5);
  EXPECT_TRUE(unused.expired());
}

TEST_F(SystemTestsTest, OutlineTheGameInTheSafeArea) {
  _stage.Screen().Resize(2000, 1050);
  // The safe area is 1900 wide and the surface 1680, which leaves 110 on either side: 100 + 110 =
  // 210, and 210 + 1680 = 1890.
  const auto& gizmo = ScreenSizeGizmo::Initialize({100, 0, 1900, 1050});
  const auto& camera = *gizmo.Owner().Get<Camera>();
  const auto leftOf = [&](const char* quad) {
    // Vertex 0 is the bottom left corner. It is used as a point in the world, which works as long
    // as the quads are not moved.
    const Vector3 corner = gizmo.Owner().FindChild(quad)->Get<MeshFilter>()->Shape->Vertices[0];
    return camera.WorldToScreen(corner).X;
  };
  EXPECT_NEAR(leftOf("SafeAreaLeft"), 100, 0.1f);
  EXPECT_NEAR(leftOf("SafeAreaCentre"), 210, 0.1f);
  EXPECT_NEAR(leftOf("SafeAreaRight"), 1890, 0.1f);
}

}  // namespace
}  // namespace qs::script_rendering
