/*
 * Sends sprite commands through the scene's objects and checks the engine object that results: its
 * place, mesh, material and visibility. Most tests change one command step by step and send it
 * again to the same sprite, so they also check that nothing stale remains from the state before.
 * Textures, masks and sequence frames may come after the sprite that needs them, and the next
 * command must then pick them up.
 */
#include "client/features/script_rendering/objects/sprite_2d.h"

#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/objects/test/layer_test.h"

namespace qs::script_rendering {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::EndsWith;

constexpr std::uint32_t kTexture = 7;
constexpr std::uint32_t kSprite = 1;

class Sprite2dTest : public LayerTest {
 protected:
  // Sends the command to the same sprite again.
  Sprite2d& Show() {
    // Processing takes a mutable command, so it gets a copy and the test's own command stays as
    // written.
    Sprite2dCommand command = _command;
    _layer.Objects.ProcessSpriteCommand(command);
    return *_layer.Objects.FindSprite(kSprite);
  }
  // Sends the command too, so two calls in a row check that a repeated command gives the same
  // answer.
  bool IsVisible() { return Show().EngineRef()->IsActiveInHierarchy(); }
  static const Mesh& MeshOf(const Sprite2d& sprite) { return *sprite.GetRenderer()->Filter->Shape; }
  // The texture must be loaded already, as the pointer is not checked.
  TextureMaterial& TextureOf(std::uint32_t hash) { return *_layer.Materials.GetTextureMaterial(hash); }

  Sprite2dCommand _command = LayerScene::SpriteOf(kSprite, kTexture, {10, 20, 100, 50});
};

TEST_F(Sprite2dTest, StandsWhereTheGamePutsIt) {
  _layer.AddTexture(kTexture);
  _command.Dirty = true;
  _command.UVs = {0.25f, 0.5f, 0.5f, 0.25f};
  Sprite2d& sprite = Show();
  const RectTransform& rect = sprite.EngineRef()->Rect();
  // The centre of the rectangle: 10 + 100 / 2 and 20 + 50 / 2. Y is negative because the engine
  // counts upwards from the game's top edge.
  EXPECT_EQ(rect.LocalPosition(), Vector3(60, -45));
  EXPECT_EQ(sprite.EngineRef()->Name(), "Sprite2d");
  // The game's textures start with their top row.
  EXPECT_THAT(MeshOf(sprite).Vertices,
              ElementsAre(Vector3(-50, -25), Vector3(50, -25), Vector3(-50, 25), Vector3(50, 25)));
  // The two lower corners come first and get the larger V, 0.5 + 0.25, which turns the picture
  // upright.
  EXPECT_THAT(MeshOf(sprite).Uvs[0],
              ElementsAre(Vector4(0.25f, 0.75f), Vector4(0.75f, 0.75f), Vector4(0.25f, 0.5f), Vector4(0.75f, 0.5f)));

  TextureOf(kTexture).XFlipped = true;
  _command.Scale = {2, 3, 1};
  Show();
  // Scaling keeps the top left corner in place: 10 + 2 * 100 / 2 = 110 and 20 + 3 * 50 / 2 = 95.
  // The flip shows up as a negative X scale and does not move the centre.
  EXPECT_EQ(rect.LocalPosition(), Vector3(110, -95));
  EXPECT_EQ(rect.LocalScale(), Vector3(-2, 3, 1));

  sprite.SetZDepth(-0.04f);
  EXPECT_EQ(rect.LocalPosition(), Vector3(110, -95, -0.04f));
}

TEST_F(Sprite2dTest, WaitsForItsTexture) {
  EXPECT_FALSE(IsVisible());
  Load({OpaqueTexture(kTexture)});
  EXPECT_TRUE(IsVisible());
  const Sprite2d& sprite = Show();
  EXPECT_EQ(sprite.GetRenderer()->SharedMaterial(), TextureOf(kTexture).EngineClippableTextureMaterial());
  // Nothing clips the sprite, yet its material reads a clip area, so every vertex must carry the
  // whole view.
  EXPECT_THAT(MeshOf(sprite).Uvs[1], Each(IMaskInstance::kWholeView));

  _command.Opacity = 0.5f;
  Show();
  // The opacity goes into the renderer's own properties, as the material is shared with other
  // sprites.
  EXPECT_EQ(sprite.GetRenderer()->Properties.GetColor("_Color"), Color(1, 1, 1, 0.5f));
  _command.Opacity = 0;
  EXPECT_FALSE(IsVisible());
}

// Their signatures are the sums of the numbers that the page sent.
TessalineTransform MoveBy(float right, float down) {
  return {.Type = 0, .Translation = {right, -down}, .Signature = right + down};
}
TessalineTransform ScaleBy(float factor) {
  return {.Type = 2, .Scale = {factor, factor, 1}, .Signature = 2 * factor + 1};
}

class TransformedSpriteTest : public Sprite2dTest {
 protected:
  TransformedSpriteTest() { _layer.AddTexture(kTexture); }

  // Returns the sprite's centre in the game, from the top left corner.
  Vector2 ShowIn(std::vector<TessalineTransform> transforms) {
    _command.HasTransforms = !transforms.empty();
    // A new storage also resets the signature, which the loop then sums up for this list.
    _command.TransformStorage = {.ZOverride = -0.5f, .Transforms = std::move(transforms)};
    for (const auto& each : _command.TransformStorage.Transforms) _command.TransformStorage.Signature += each.Signature;
    const Vector3 center = Show().EngineRef()->Rect().Position();
    // World positions count from the middle of the surface with Y upwards: (-540, 375) becomes
    // (300, 150).
    return {center.X + TessalineCamera::kInternalRenderWidth / 2,
            TessalineCamera::kInternalRenderHeight / 2 - center.Y};
  }
};

TEST_F(TransformedSpriteTest, StandsInsideTheTransforms) {
  // The first transform is the outermost. Inside transforms the command's own 10 and 20 do not
  // count, so the centre starts at (50, 25): 200 + 2 * 50 = 300 and 100 + 2 * 25 = 150.
  EXPECT_EQ(ShowIn({MoveBy(200, 100), ScaleBy(2)}), Vector2(300, 150));
  const GameObject& object = *Show().EngineRef();
  const GameObject& inner = *object.Parent();
  const GameObject& outer = *inner.Parent();
  EXPECT_EQ(outer.Name(), "Sprite2d_T");
  EXPECT_EQ(inner.Name(), "S");
  EXPECT_EQ(outer.Parent()->Name(), "SpriteRoot");
  EXPECT_EQ(object.Rect().LocalPosition(), Vector3(50, -25, -0.5f));

  // A list of the same length keeps the engine objects, but nothing of their places.
  EXPECT_EQ(ShowIn({ScaleBy(3), MoveBy(10, 0)}), Vector2(180, 75));
  EXPECT_EQ(object.Parent(), &inner);
  EXPECT_EQ(outer.Name(), "Sprite2d_S");

  EXPECT_EQ(ShowIn({}), Vector2(60, 45));
  // After a step the transforms' engine objects must be gone, leaving the sprite as the root's one
  // child.
  _stage.Step();
  EXPECT_EQ(object.Parent()->Name(), "SpriteRoot");
  EXPECT_EQ(object.Parent()->ChildCount(), 1);
}

TEST_F(TransformedSpriteTest, NoticesAListWithTheSignatureOfTheStateBefore) {
  EXPECT_EQ(ShowIn({}), Vector2(60, 45));
  // 70 and -70 add up to 0, the same signature as no transforms at all, so comparing signatures
  // alone would miss the change.
  EXPECT_EQ(ShowIn({MoveBy(70, -70)}), Vector2(120, -45));
  EXPECT_EQ(ShowIn({}), Vector2(60, 45));

  EXPECT_EQ(ShowIn({MoveBy(70, 0)}), Vector2(120, 25));
  // The pooled sprite last saw this very signature. It must still build its transforms again.
  _layer.Objects.ProcessRemoveList({kSprite});
  EXPECT_EQ(ShowIn({MoveBy(70, 0)}), Vector2(120, 25));  // with the same engine object, from the pool
}

TEST_F(Sprite2dTest, IsClippedByItsMasks) {
  Load({OpaqueTexture(kTexture)});
  _command.SpriteMaskInfo = MaskBy(3);
  EXPECT_TRUE(IsVisible());  // although the masks come later
  Sprite2d& sprite = Show();
  const auto clip = [&] { return MeshOf(sprite).Uvs[1].at(0); };
  EXPECT_EQ(clip(), IMaskInstance::kWholeView);

  AnnounceMask(90, 1);
  AnnounceMask(91, 2);
  _layer.PlaceMask(90, {0, 0, 840, 1050});      // the left half
  _layer.PlaceMask(91, {420, 525, 1260, 525});  // the lower right corner
  Show();
  // The left half and the lower right area overlap from 0.25 to 0.5 across and from 0 to 0.5
  // upwards.
  EXPECT_EQ(clip(), Vector4(0.25f, 0.5f, 0, 0.5f));

  // In a difference frame, the mask alone may have a command.
  sprite.FinalizeFrame();
  _layer.PlaceMask(90, {0, 0, 1260, 1050});
  sprite.CheckMaskUpdates();
  EXPECT_EQ(clip(), Vector4(0.25f, 0.75f, 0, 0.5f));

  _stage.Screen().Resize(3360, 1050);
  _stage.Step();
  // The game keeps its 1680 pixels in the middle of the wider screen, so the mask's right edge is
  // at (840 + 1260) / 3360. No new command is needed for this.
  EXPECT_EQ(clip().Y, 0.625f);

  _command.SpriteMaskInfo.MaskMode = 1;
  Show();
  EXPECT_EQ(clip(), IMaskInstance::kWholeView);
}

TEST_F(Sprite2dTest, IsDrawnInsideItsStencilMask) {
  AddStencilMask(4);
  _command.SpriteMaskInfo = MaskBy(4);
  // Sent before the texture is there, so the stencil must be applied when the texture arrives
  // later.
  Show();
  Load({OpaqueTexture(kTexture)});
  const auto material = [&] { return Show().GetRenderer()->SharedMaterial(); };
  // 1 is the reference of the first stencil mask, not its bit, which is 4.
  EXPECT_EQ(material(), TextureOf(kTexture).GetMaterialWithStencilRef(1));
  _layer.Masks.UnloadComplexMask(kMaskRoot);
  EXPECT_EQ(material(), TextureOf(kTexture).EngineClippableTextureMaterial());
}

TEST_F(Sprite2dTest, ShowsTheFramesOfASequence) {
  constexpr std::uint32_t kSequence = 40, kLateTexture = 8;
  // Frames 0 and 1 are parts of one texture, and frame 2 needs a texture that is loaded at the end
  // of the test.
  Load({OpaqueTexture(kTexture), SceneNode::ImageSequence(kSequence, {{kTexture, {0, 0, 0.5f, 0.5f}},
                                                                      {kTexture, {0.5f, 0, 0.5f, 0.5f}},
                                                                      {kLateTexture, {0, 0, 1, 1}}})});
  _command.Hash = kSequence;
  _command.Animate = true;
  _command.Frame = 1;
  EXPECT_TRUE(IsVisible());
  // Lower left corner of frame 1: U is 0.5 and V is 0 + 0.5. Frame 0 would give a U of 0.
  EXPECT_EQ(MeshOf(Show()).Uvs[0].at(0), Vector4(0.5f, 0.5f));
  EXPECT_EQ(Show().GetRenderer()->SharedMaterial(), TextureOf(kTexture).EngineTextureMaterial());

  // One past the last frame, and the largest number, which would wrap to 0 if 1 were added.
  for (const std::uint32_t noFrame : {3u, 0xFFFFFFFFu}) {
    _command.Frame = noFrame;
    EXPECT_FALSE(IsVisible()) << noFrame;
    EXPECT_FALSE(IsVisible()) << noFrame << " again";
  }
  const LogLines warnings(LogLevel::Warn);
  _command.Frame = 2;
  EXPECT_FALSE(IsVisible());
  EXPECT_FALSE(IsVisible());
  // Two commands for the same frame give a single warning.
  EXPECT_THAT(warnings(), ElementsAre(EndsWith("Imagesequence, Cannot find texture id 8 for sprite 1")));
  Load({OpaqueTexture(kLateTexture)});
  EXPECT_TRUE(IsVisible());
}

}  // namespace
}  // namespace qs::script_rendering
