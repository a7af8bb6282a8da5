/*
 * Drives the element registry with sprite, text, mask and remove commands and checks which objects
 * survive. Elements are looked up by id after a command and compared by address, which tells a
 * reused object from a new one. Some tests let elements leave one by one into a pool of limited
 * size, others restart the whole scene, where SetFastReloadPending comes before the second Init.
 * Objects that are destroyed are gone after a stage step, so the tests step before they look for
 * them.
 */
#include "client/features/script_rendering/objects/tessaline_objects.h"

#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/test/layer_test.h"
#include "client/features/script_rendering/objects/text_2d.h"

namespace qs::script_rendering {
namespace {

class TessalineObjectsTest : public LayerTest {
 protected:
  TessalineObjectsTest() { _layer.AddTexture(7); }

  Sprite2d& ShowSprite(std::uint32_t id, std::uint32_t texture = 7) {
    auto command = LayerScene::SpriteOf(id, texture, {0, 0, 10, 10});
    _layer.Objects.ProcessSpriteCommand(command);
    return *_layer.Objects.FindSprite(id);
  }
  Text2d& ShowText(std::uint32_t id) {
    Text2dCommand command;
    command.ElementId = id;
    _layer.Objects.ProcessText2dCommand(command);
    return *_layer.Objects.FindText(id);
  }
  int ChildCount(const char* root) { return _stage.Engine().GetScene().Find(root)->ChildCount(); }
};

TEST_F(TessalineObjectsTest, AFullFrameHidesWhatItDoesNotDraw) {
  const Sprite2d& sprite = ShowSprite(1);
  const Text2d& text = ShowText(2);
  _layer.Objects.BeginFrame(true);
  // A full frame leaves the old picture up at first. What is not drawn again goes later: the
  // sprite within the next 60 frames, the text on the 61st.
  EXPECT_TRUE(sprite.EngineRef()->IsActive());
  for (int frame = 0; frame < 60; ++frame) _layer.Objects.BeginFrame(false);
  EXPECT_FALSE(sprite.EngineRef()->IsActive());
  EXPECT_EQ(_layer.Objects.FindText(2), &text);
  _layer.Objects.BeginFrame(false);
  EXPECT_FALSE(_layer.Objects.FindText(2));
  // One less than the 128 sprites that the pool can hold: sprite 1 is hidden but has not gone back
  // to the pool.
  EXPECT_EQ(ChildCount("PoolRoot"), 127 + 16);

  for (int frame = 0; frame < 300; ++frame) _layer.Objects.BeginFrame(false);
  EXPECT_EQ(&ShowSprite(1), &sprite);
  EXPECT_TRUE(sprite.EngineRef()->IsActive());
}

TEST_F(TessalineObjectsTest, ReusesRemovedElementsAsFarAsThePoolHoldsThem) {
  for (std::uint32_t id = 0; id < 130; ++id) ShowSprite(id);
  const Sprite2d* removed = _layer.Objects.FindSprite(4);
  ShowText(500);
  // One list removes sprites and texts alike, and the unknown id 999 is passed over. Sprite 4
  // comes after 3, so id 600 gets its object.
  _layer.Objects.ProcessRemoveList({3, 4, 999, 500});
  EXPECT_FALSE(_layer.Objects.FindSprite(4));
  EXPECT_FALSE(_layer.Objects.FindText(500));
  EXPECT_EQ(&ShowSprite(600), removed);  // the last one returned is the first reused

  std::vector<std::uint32_t> all(1000);
  for (std::uint32_t id = 0; id < all.size(); ++id) all[id] = id;
  _layer.Objects.ProcessRemoveList(all);
  _stage.Step();
  // 130 sprite objects come back, but the pool keeps 128, and the other two are destroyed.
  EXPECT_EQ(ChildCount("PoolRoot"), 128 + 16);
  EXPECT_EQ(ChildCount("SpriteRoot"), 0);
}

TEST_F(TessalineObjectsTest, RemovesTheSpritesOfAnUnloadedTexture) {
  ShowSprite(1);
  // Texture 8 was not added, yet the sprite exists under its id and must survive the unloading of
  // 7.
  ShowSprite(2, 8);
  ShowText(3);
  _layer.Objects.UnloadObjectsReferencingMaterialId(7);
  EXPECT_FALSE(_layer.Objects.FindSprite(1));
  EXPECT_TRUE(_layer.Objects.FindSprite(2));
  EXPECT_TRUE(_layer.Objects.FindText(3));
}

TEST_F(TessalineObjectsTest, StartsAgainAfterALostPage) {
  ShowSprite(1);
  AnnounceMask(90, 1);
  AddStencilMask(2);
  const Handle<GameObject> oldMasks = _layer.Objects.MaskRoot();
  _layer.Objects.SetFastReloadPending();
  // With the reload pending, Init drops the mask instances at once, while their old root is gone
  // after the step.
  _layer.Objects.Init();
  EXPECT_FALSE(_layer.Masks.GetMaskInstance(MaskBy(1)));
  _stage.Step();
  EXPECT_FALSE(oldMasks);
  EXPECT_TRUE(_layer.Objects.FindSprite(1));  // the old picture stays until the new page draws
  _layer.Objects.BeginFrame(true);
  EXPECT_FALSE(_layer.Objects.FindSprite(1));
  EXPECT_TRUE(ShowSprite(1).EngineRef()->IsActiveInHierarchy());

  AnnounceMask(90, 1);
  // 840 of a game width of 1680 gives 0.5, and 1050 is the full height, which gives 1.
  _layer.PlaceMask(90, {0, 0, 840, 1050});
  EXPECT_EQ(_layer.Masks.GetMaskInstance(MaskBy(1))->GetDimensions(), Vector4(0, 0.5f, 0, 1));
  EXPECT_EQ(MaskManager::Instance(), &_layer.Masks);
}

TEST_F(TessalineObjectsTest, GivesTheSoundsANewRootAfterALostPage) {
  auto& sounds = _layer.Root.Add<TessalineSoundManager>();
  _layer.Objects.SetSoundManager(&sounds);
  _layer.Objects.Init();
  _layer.Objects.SetFastReloadPending();
  sounds.Dispose();
  _layer.Objects.Init();
  _stage.Step();
  // No sound was played, so these children were made in advance.
  EXPECT_EQ(ChildCount("PellacorSoundRoot"), 16);
}

TEST_F(TessalineObjectsTest, LeavesNothingBehind) {
  ShowSprite(1);
  ShowText(2);
  AddStencilMask(1);
  _layer.Objects.CleanUp();
  _layer.Objects.CleanUp();
  _stage.Step();
  _layer.Objects.CleanUp();
  EXPECT_FALSE(_stage.Engine().GetScene().FindFirst<MeshRenderer>(Search::All));
  EXPECT_FALSE(MaskManager::Instance());

  Sprite2dCommand late = LayerScene::SpriteOf(1, 7, {});
  // A command that arrives after the clean-up must not bring an element back.
  _layer.Objects.ProcessSpriteCommand(late);
  EXPECT_FALSE(_layer.Objects.FindSprite(1));
}

}  // namespace
}  // namespace qs::script_rendering
