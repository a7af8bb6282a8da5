/*
 * Sets up what the tests of the layer's objects share: a stage with a screen of the game's own
 * size, a scene of the layer on it, and short ways to load materials and make masks. Masks made
 * here and the infos from MaskBy carry the same root and bank, so the bits alone decide which
 * masks an element finds.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "base/json.h"
#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {

// A unit of the game is a pixel of the screen.
struct GameStage : Stage {
  GameStage() {
    Screen().Resize(static_cast<int>(TessalineCamera::kInternalRenderWidth),
                    static_cast<int>(TessalineCamera::kInternalRenderHeight));
  }
};

class LayerTest : public testing::Test {
 protected:
  // A failed ASSERT leaves just this helper, and the test runs on.
  void Load(const std::vector<SceneNode>& nodes) {
    TessalineFileContents contents{.File = "main.tessaline"};
    const std::string path = _stage.Platform().Root / contents.File;
    _stage.Platform().Files->Write(path, SceneFile(nodes));
    ASSERT_TRUE(TessalineDeserializer(path, _layer.Materials, contents).IsValid());
  }
  // It has a second material for masks, since the first cannot be clipped or faded.
  static SceneNode OpaqueTexture(std::uint32_t hash) {
    return SceneNode::Texture(hash, 1, 1, "\xFF\xFF\xFF\xFF", false);
  }

  void AnnounceMask(std::uint32_t hash, std::uint32_t bits) {
    _layer.Masks.LoadMask(std::make_shared<MaskMaterial>(MaskMaterial{hash, kMaskRoot, {kBank}, bits}));
  }
  static MaskInfo MaskBy(std::uint32_t bits) {
    return {.MaskMode = 0, .MaskRootId = kMaskRoot, .MaskBank = kBank, .MaskBits = bits};
  }
  void AddStencilMask(std::uint32_t bits) {
    std::uint32_t hash = 0;
    // HashAssetId becomes both root and hash, so the stencil masks made here share one hash and
    // are unloaded together. 21 numbers are enough for a shape, while 18 are refused.
    const Json entry = JsonObject{
        {"bank", kBank}, {"bitPlane", bits}, {"HashAssetId", kMaskRoot}, {"ModelVertices", JsonArray(21, 1)}};
    ASSERT_TRUE(_layer.Masks.CreateComplexMask(entry, hash));
    ASSERT_EQ(hash, kMaskRoot);
  }

  static constexpr std::uint32_t kMaskRoot = 5;
  static constexpr std::uint32_t kBank = 1;

  // Declared before the scene, so that the screen has its size when the scene is built and
  // outlives it.
  GameStage _stage;
  LayerScene _layer;
};

}  // namespace qs::script_rendering
