/*
 * Follows masks from their announcement or shape to what an element gets for its bits: dimensions
 * in the viewport, a hash, a stencil reference or material properties. Rectangles and stencils go
 * through the same lookup by root, bank and bits. The stencil tests also look at the engine
 * objects below the mask root, where each stencil mask has a child that draws it.
 */
#include "client/features/script_rendering/objects/mask_manager.h"

#include "base/not_implemented_exception.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/objects/mask_properties.h"
#include "client/features/script_rendering/objects/test/layer_test.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

class MaskManagerTest : public LayerTest {
 protected:
  // Each triangle takes three entries in one list and nine in the other. They stay zero, since the
  // tests look at the number of vertices and not at the shape.
  static UpdateMaskExCommand Triangles(std::uint32_t elementId, std::uint32_t hash, std::size_t count) {
    UpdateMaskExCommand command{.ElementId = elementId, .Hash = hash};
    command.Vertices.resize(3 * count);
    command.FVertices.resize(9 * count);
    return command;
  }
  const GameObject& Writer(int index) { return _layer.Objects.MaskRoot()->Child(index); }
};

TEST_F(MaskManagerTest, FindsTheMasksThatAnElementSelects) {
  AnnounceMask(90, 1);
  AnnounceMask(91, 2);
  // Both instances are fetched before the masks have a place. They must follow later moves without
  // another lookup.
  const auto both = _layer.Masks.GetMaskInstance(MaskBy(3));
  const auto first = _layer.Masks.GetMaskInstance(MaskBy(1));
  EXPECT_EQ(first->GetDimensions(), IMaskInstance::kWholeView);
  EXPECT_EQ(first->GetInternalHash(), -1);
  _layer.PlaceMask(90, {0, 0, 840, 1050});
  _layer.PlaceMask(91, {420, 0, 1260, 525});
  EXPECT_EQ(first->GetDimensions(), Vector4(0, 0.5f, 0, 1));
  // The overlap of the two: mask 91 spans 420 to 1680 across, which is 0.25 to 1, and the upper
  // half, which is 0.5 to 1 counted from the bottom. Mask 90 cuts the right edge to 0.5.
  EXPECT_EQ(both->GetDimensions(), Vector4(0.25f, 0.5f, 0.5f, 1));
  EXPECT_THROW(both->StencilRef(), NotImplementedException);

  EXPECT_FALSE(_layer.Masks.GetMaskInstance(MaskBy(4)));
  MaskInfo none = MaskBy(4);
  // In this mode the element asks for no mask, so the unknown bit no longer gives null.
  none.MaskMode = 1;
  EXPECT_EQ(_layer.Masks.GetMaskInstance(none)->GetInternalHash(), 0);

  MaskInfo info = MaskBy(1);
  EXPECT_EQ(_layer.Masks.GetPropertyBlock(info, {1, 0, 0, 1}).GetVector("_MaskDimensions"), Vector4(0, 0.5f, 0, 1));
  EXPECT_EQ(info.InternalHash, first->GetInternalHash());
  // The hash that was just stored must not make the info differ from a fresh one.
  EXPECT_EQ(info, MaskBy(1));
  const LogLines errors(LogLevel::Error);
  // Without a matching mask the caller still gets its colour, along with one logged error.
  EXPECT_EQ(_layer.Masks.GetPropertyBlock(none, {1, 0, 0, 1}).GetColor("_MainColor"), Color(1, 0, 0, 1));
  EXPECT_THAT(errors(),
              ElementsAre(EndsWith("Failed to construct material properties block for bank 1 & bitplane = 4")));

  // Anything but exactly one bit counts as composite, so 0 does too. The last case is the highest
  // bit.
  for (const auto& [bits, isComposite] : {std::pair(0u, true), {1u, false}, {3u, true}, {0x80000000u, false}}) {
    EXPECT_EQ(MaskManager::IsCompositeMask(bits), isComposite) << bits;
  }
}

TEST_F(MaskManagerTest, GivesStencilMasksOneOfEightReferences) {
  std::uint32_t hash = 0;
  EXPECT_FALSE(_layer.Masks.CreateComplexMask(JsonObject{{"ModelVertices", JsonArray(18, 1)}}, hash));
  for (int i = 0; i < 9; ++i) {
    AddStencilMask(1u << i);
    // The shift comes after the remainder: the references run from 1 to 128, and the ninth mask
    // shares 1 with the first.
    EXPECT_EQ(_layer.Masks.GetMaskInstance(MaskBy(1u << i))->StencilRef(), 1 << i % 8) << i;
  }
  // One call drops all nine, because they have the same hash.
  _layer.Masks.UnloadComplexMask(kMaskRoot);
  EXPECT_FALSE(_layer.Masks.GetMaskInstance(MaskBy(1)));
  _stage.Step();
  EXPECT_EQ(_layer.Objects.MaskRoot()->ChildCount(), 0);
}

TEST_F(MaskManagerTest, MakesAnAnnouncedStencilMaskWhenItsShapeComes) {
  const LogLines errors(LogLevel::Error);
  _layer.Objects.ProcessUpdateMaskExCommand(Triangles(kMaskRoot, 90, 1));
  EXPECT_THAT(errors(), ElementsAre(EndsWith("Could not find skeleton mask matching 90 & 5")));
  AnnounceMask(90, 1);
  _layer.Objects.ProcessUpdateMaskExCommand(Triangles(kMaskRoot, 90, 1));
  EXPECT_TRUE(_layer.Masks.GetMaskInstance(MaskBy(1))->IsStencil());
  // A second shape replaces the first in the same engine object: four triangles give 12 vertices.
  _layer.Objects.ProcessUpdateMaskExCommand(Triangles(kMaskRoot, 90, 4));
  ASSERT_EQ(_layer.Objects.MaskRoot()->ChildCount(), 1);
  EXPECT_EQ(Writer(0).Get<MeshFilter>()->Shape->Vertices.size(), 12u);
}

TEST_F(MaskManagerTest, DrawsOnlyTheStencilMasksInUse) {
  AddStencilMask(1);
  AddStencilMask(2);
  _layer.AddTexture(7);
  auto command = LayerScene::SpriteOf(1, 7, {0, 0, 10, 10});
  command.SpriteMaskInfo = MaskBy(2);
  _layer.Objects.ProcessSpriteCommand(command);

  // The settings outlive the test, so the old value is put back before the checks that could fail.
  bool& isNew = TessalineNativeFactory::Settings().NewMaskingSupport;
  const bool before = std::exchange(isNew, false);
  _layer.Masks.StartFrame();
  EXPECT_TRUE(Writer(0).IsActive());
  isNew = true;
  _layer.Masks.StartFrame();
  isNew = before;
  // The sprite selects bit 2, so finishing its frame wakes the second writer and leaves the first
  // hidden.
  _layer.Objects.Find(1, ObjectType::Sprite)->FinalizeFrame();
  EXPECT_FALSE(Writer(0).IsActive());
  EXPECT_TRUE(Writer(1).IsActive());
}

TEST_F(MaskManagerTest, ShowsAnElementsMasksForDebugging) {
  MaskInfo info = MaskBy(6);
  MaskProperties& shown = MaskProperties::Attach(_layer.Root, info, "1, 2");
  info.MaskBank = 2;
  // Replaces bits, root and bank, but leaves the text from Attach.
  shown.UpdateMaskInfo(info);
  EXPECT_EQ(shown.MaskBits, 6u);
  EXPECT_EQ(shown.MaskBank, 2u);
  EXPECT_EQ(shown.UserData, "1, 2");
}

}  // namespace
}  // namespace qs::script_rendering
