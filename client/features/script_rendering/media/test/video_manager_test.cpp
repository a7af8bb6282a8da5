/*
 * Whole page frames run here against the real manager and a fake decoder. Show sends sprite
 * commands through the layer's objects, EndFrame closes the frame, and the tests then compare the
 * renderers' materials with what the fake has recorded. Those records are static members of the
 * fake, while the stage, the layer and the manager are built anew for each test.
 */
#include "client/features/script_rendering/media/video_manager.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "client/features/script_rendering/media/testing/fake_video_decoder.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

// The fixture registers its video under this hash, and Show puts it on every sprite; tests that
// need further videos take 51 and 52.
constexpr std::uint32_t kVideo = 50;

class VideoManagerTest : public testing::Test {
 protected:
  // The fake library is installed before the manager is added, so the manager meets a platform
  // that already has a decoder. Each template has a shader name of its own, which lets a test read
  // from a material which template it was copied from.
  VideoManagerTest() {
    FakeVideoDecoder::Install(*_stage.Platform().Libraries);
    _videos = &_layer.LayerCamera.Owner().Add<VideoManager>();
    _videos->YuvMaterialTemplate = Make<Material>("Yuv");
    _videos->YuvaMaterialTemplate = Make<Material>("Yuva");
    _videos->YuvStencilMaterialTemplate = Make<Material>("YuvStencil");
    _videos->YuvaStencilMaterialTemplate = Make<Material>("YuvaStencil");
    _stage.Step();
    // Both sides are odd on purpose of the checks below: halving 9 by 7 for the colour planes must
    // round down to 4 by 3.
    AddVideo(kVideo, {9, 7, 100, 3});
  }

  // A failed assertion leaves only this helper, so the test that called it goes on with the
  // failure recorded. The size handed over stays 9 by 7, whatever the parameters say.
  void AddVideo(std::uint32_t hash, const FFMPEGDecoderParams& video) {
    ASSERT_TRUE(_layer.Materials.InsertDynamicVideoAsset(FakeVideoDecoder::Encode(video), hash, 9, 7));
  }
  // One frame of the page, with the sprites and the video frames that they show.
  void Show(const std::vector<std::pair<std::uint32_t, int>>& sprites) {
    // Commands are processed in list order, which decides which sprite is the first to leave a
    // shared frame.
    for (const auto& [id, frame] : sprites) {
      Sprite2dCommand command = LayerScene::SpriteOf(id, kVideo, {0, 0, 90, 70});
      command.SpriteMaskInfo = _mask;
      command.Animate = true;
      // Frame 5 is sent as 10, and the decoder is then expected to be asked for 5.
      command.Frame = static_cast<std::uint32_t>(2 * frame);  // dynamic videos have half of the game's frame rate
      _layer.Objects.ProcessSpriteCommand(command);
    }
    EndFrame();
  }
  // Called without Show, this is a frame in which no sprite command arrives, which is how the
  // tests let released textures age.
  void EndFrame() {
    _videos->PrepareFrameRender();
    _layer.Objects.EndFrame();
  }
  // The sprite must have been shown and not yet removed, as the result of the lookup is used
  // directly.
  std::shared_ptr<Material> MaterialOf(std::uint32_t sprite) {
    return _layer.Objects.FindSprite(sprite)->GetRenderer()->SharedMaterial();
  }
  static std::shared_ptr<Texture> LuminanceOf(const std::shared_ptr<Material>& material) {
    return material->GetTexture("_LumTex");
  }

  Stage _stage;
  LayerScene _layer;
  Handle<VideoManager> _videos;
  // With this default a sprite has no stencil, so it gets the plain material.
  MaskInfo _mask{.MaskMode = 1};
};

TEST_F(VideoManagerTest, GivesTheDecoderAPlaneForEachPartOfThePicture) {
  Show({{1, 0}});
  const auto material = MaterialOf(1);
  EXPECT_EQ(material->Shader, "Yuv");
  EXPECT_EQ(material->GetTexture("_AlphaTex"), nullptr);
  const auto& sprite = FakeVideoDecoder::Sprites.at(1);
  const char* const names[] = {"_LumTex", "_CbTex", "_CrTex"};
  for (std::size_t i = 0; i < std::size(names); ++i) {
    const auto plane = material->GetTexture(names[i]);
    // The decoder receives native handles, not engine textures, so the pointers are compared as
    // integers.
    EXPECT_EQ(reinterpret_cast<std::uintptr_t>(sprite.Planes[i]), plane->NativeHandle());
    EXPECT_EQ(plane->Width(), i == 0 ? 9 : 4);
    EXPECT_EQ(plane->Height(), i == 0 ? 7 : 3);
    EXPECT_EQ(plane->Format(), TextureFormat::Alpha8);
  }
  // The video has three planes, so the decoder must get null for opacity.
  EXPECT_EQ(sprite.Planes[3], nullptr);

  // A fourth plane brings opacity, and a stencil reference other than 0 selects the stencil
  // variant.
  AddVideo(51, {8, 8, 1, 4});
  const auto pack = _videos->CreateMaterialAndTexturePackForMaterialHash(51, 9, 0, 3);
  EXPECT_EQ(pack->Material->Shader, "YuvaStencil");
  EXPECT_EQ(pack->Material->GetInt("_StencilRef"), 3);
  EXPECT_EQ(pack->Material->GetTexture("_AlphaTex"), pack->TexturePack.Alpha);

  // A negative width, a height of 1048576 and empty parameters must each be refused. Unloading
  // after each round frees hash 52 for the next one.
  for (const FFMPEGDecoderParams& damaged : {FFMPEGDecoderParams{-4, 8, 1, 3}, {8, 1 << 20, 1, 3}, {}}) {
    AddVideo(52, damaged);
    EXPECT_FALSE(_videos->CreateMaterialAndTexturePackForMaterialHash(52, 10, 0, 0));
    _layer.Materials.UnloadMaterial(52);
  }
  // A refusal must leave nothing behind: the same hash and the same sprite work once the video is
  // sound.
  AddVideo(52, {8, 8, 1, 3});
  EXPECT_TRUE(_videos->CreateMaterialAndTexturePackForMaterialHash(52, 10, 0, 0));
}

TEST_F(VideoManagerTest, SharesTexturesWhileSpritesShowTheSameFrame) {
  Show({{1, 0}, {2, 0}, {3, 0}});
  const auto shared = MaterialOf(1);
  EXPECT_EQ(MaterialOf(2), shared);
  EXPECT_EQ(FakeVideoDecoder::Sprites.at(1).Planes, FakeVideoDecoder::Sprites.at(2).Planes);

  // All three move on together, so the material stays the same while the frame changes from 0 to
  // 5.
  Show({{1, 5}, {2, 5}, {3, 5}});
  EXPECT_EQ(MaterialOf(3), shared);
  EXPECT_EQ(FakeVideoDecoder::Sprites.at(3).Frame, 5);

  // Sprite 1 asks for frame 6 while the others go to 7. It gets a new material and new planes, and
  // the two that stay together keep the old ones.
  Show({{1, 6}, {2, 7}, {3, 7}});
  EXPECT_NE(MaterialOf(1), shared);
  EXPECT_EQ(MaterialOf(2), shared);
  EXPECT_EQ(MaterialOf(3), shared);
  EXPECT_NE(FakeVideoDecoder::Sprites.at(1).Planes, FakeVideoDecoder::Sprites.at(2).Planes);
  EXPECT_EQ(FakeVideoDecoder::Sprites.at(1).Frame, 6);

  Show({{1, 7}, {2, 8}, {3, 7}});  // the first that leaves takes new textures, even if another now shows its frame
  EXPECT_NE(MaterialOf(2), shared);
  EXPECT_NE(MaterialOf(2), MaterialOf(1));
  EXPECT_EQ(MaterialOf(3), shared);
}

TEST_F(VideoManagerTest, KeepsTexturesForAFewFrames) {
  Show({{1, 0}});
  // Holding both pointers keeps the objects' addresses from being used again, so the comparisons
  // below are meaningful, and lets the test ask the texture whether it was destroyed.
  const auto material = MaterialOf(1);
  const auto luminance = LuminanceOf(material);
  // The decoder must forget the sprite at once, although its textures live on for some frames.
  const auto release = [&](std::uint32_t sprite, int framesAfter) {
    _layer.Objects.ProcessRemoveList({sprite});
    EXPECT_FALSE(FakeVideoDecoder::Sprites.contains(sprite));
    for (int i = 0; i < framesAfter; ++i) EndFrame();
  };
  // After two frames the textures are still waiting, and sprite 2 takes them over before the third
  // frame ends. It asks for frame 30 instead of 0, so reuse does not depend on the frame.
  release(1, 2);
  Show({{2, 30}});
  EXPECT_EQ(MaterialOf(2), material);

  release(2, 2);
  EXPECT_FALSE(luminance->IsDestroyed());
  // The third end of a frame without a user is the one that frees the textures.
  EndFrame();
  EXPECT_TRUE(luminance->IsDestroyed());
  Show({{3, 0}});
  EXPECT_NE(MaterialOf(3), material);
}

TEST_F(VideoManagerTest, MovesASpriteBehindAStencil) {
  Show({{1, 0}});
  // Reference 0 means no stencil, which is what the sprite already has, so its material must come
  // back unchanged.
  EXPECT_EQ(_videos->MoveToStencil(1, 0), MaterialOf(1));
  const auto moved = _videos->MoveToStencil(1, 4);
  EXPECT_EQ(moved->Shader, "YuvStencil");
  EXPECT_EQ(moved->GetInt("_StencilRef"), 4);
  // Only the material is replaced; the decoder goes on writing into the same textures.
  EXPECT_EQ(LuminanceOf(moved), LuminanceOf(MaterialOf(1)));
  const LogLines errors(LogLevel::Error);
  // Sprite 2 shows no video, which gives null and exactly one error in the log.
  EXPECT_EQ(_videos->MoveToStencil(2, 4), nullptr);
  EXPECT_EQ(errors().size(), 1u);
}

TEST_F(VideoManagerTest, KeepsASpriteBehindItsStencilMaskOnly) {
  std::uint32_t hash = 0;
  const Json entry = JsonObject{{"bank", 1}, {"bitPlane", 1}, {"HashAssetId", 5}, {"ModelVertices", JsonArray(21, 1)}};
  ASSERT_TRUE(_layer.Masks.CreateComplexMask(entry, hash));
  // Installs a mask that matches the entry above in root, bank and bits, and keeps the default one
  // for later.
  const MaskInfo none = std::exchange(_mask, {.MaskRootId = 5, .MaskBank = 1, .MaskBits = 1});
  const auto shaders = [&] { return std::pair(MaterialOf(1)->Shader, MaterialOf(2)->Shader); };
  const std::pair<std::string, std::string> masked("YuvStencil", "YuvStencil"), unmasked("Yuv", "Yuv");
  Show({{1, 0}, {2, 0}});
  EXPECT_EQ(shaders(), masked);
  Show({{1, 5}, {2, 6}});  // one of them gets textures of its own
  EXPECT_EQ(shaders(), masked);
  _mask = none;
  // The frames are the same as before, so the change of material can only come from the mask.
  Show({{1, 5}, {2, 6}});
  EXPECT_EQ(shaders(), unmasked);
  _mask = {.MaskRootId = 5, .MaskBank = 1, .MaskBits = 1};
  Show({{1, 5}, {2, 6}});
  EXPECT_EQ(shaders(), masked);
}

TEST_F(VideoManagerTest, LetsTheDecoderDrawBeforeTheLayersCamera) {
  // With a second camera in the scene, a manager that reacted to every camera would send its event
  // twice.
  _stage.Engine().GetScene().Create("Other").Add<Camera>();
  // Drops what the fixture's own step has queued, so that only the next step is counted.
  _stage.Platform().RenderThread->Events.clear();
  _stage.Step();
  _stage.Platform().RenderThread->RunEvents();
  EXPECT_THAT(FakeVideoDecoder::RenderEvents, ElementsAre(0));
  FakeVideoDecoder::RenderEvents.clear();
  // Threaded drawing replaces the single event 0 with the pair 1 and 2, in that order.
  _videos->ThreadedRender = true;
  _stage.Step();
  _stage.Platform().RenderThread->RunEvents();
  EXPECT_THAT(FakeVideoDecoder::RenderEvents, ElementsAre(1, 2));
}

TEST_F(VideoManagerTest, ForgetsEverythingWithItsCamera) {
  Show({{1, 0}, {2, 1}});
  const auto released = LuminanceOf(MaterialOf(2));
  // Sprite 2's textures are now waiting to be reused, while sprite 1 still uses its own.
  // Destroying the camera has to clear up both cases without the usual wait.
  _layer.Objects.ProcessRemoveList({2});
  Destroy(_layer.LayerCamera.Owner());
  _stage.Step();
  EXPECT_TRUE(released->IsDestroyed());
  EXPECT_TRUE(FakeVideoDecoder::Sprites.empty());
  EXPECT_FALSE(VideoManager::Instance());
  // Removing a sprite must still work when the manager is gone; the call only has to return.
  _layer.Objects.ProcessRemoveList({1});
}

}  // namespace
}  // namespace qs::script_rendering
