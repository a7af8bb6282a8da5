/*
 * Checks how a text command becomes a mesh, a position, materials and mask values. The tests
 * change the shared _command and send it through Show, which creates the text the first time and
 * updates it afterwards. The fixture does not reset Dirty, so once a test has set it, later sends
 * in that test may carry it too. Which changes lead to a new mesh, and which leave the old one in
 * place, is the main rule under test.
 */
#include "client/features/script_rendering/objects/text_2d.h"

#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/objects/test/layer_test.h"

namespace qs::script_rendering {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

constexpr std::uint32_t kText = 2;

class Text2dTest : public LayerTest {
 protected:
  Text2dTest() {
    _command.ElementId = kText;
    // From the highest byte down: red 255, green 0, blue 0, alpha 128.
    _command.TextColor = 0xFF000080;
    _command.Scale = {1, 1, 1};
    _command.TextMaskInfo.MaskMode = 1;
  }

  // Characters of 10 by 20 units, side by side. 0 is an invisible one.
  void Write(const std::vector<std::uint32_t>& textures) {
    _command.CharacterTextureHashes = textures;
    _command.CharCount = static_cast<std::uint32_t>(textures.size());
    _command.CharacterPositions.clear();
    _command.CharacterUVs.clear();
    for (std::size_t i = 0; i < textures.size(); ++i) {
      const float left = 10 * static_cast<float>(i), right = left + 10;
      // Six entries for a character, of which the first three hold the top left, top right and
      // bottom left corners. The others stay zero, so the text has to work out the bottom right
      // corner from these three.
      for (const Vector2 each : {Vector2(left, 0), {right, 0}, {left, 20}, {}, {}, {}}) {
        _command.CharacterPositions.push_back(each);
        _command.CharacterUVs.push_back({each.X / 100, each.Y / 100});
      }
    }
  }
  Text2d& Show() {
    _layer.Objects.ProcessText2dCommand(_command);
    return *_layer.Objects.FindText(kText);
  }
  // Reading the mesh or the renderer through these helpers sends the command again, so a look at
  // the result is also an update.
  const Mesh& ShownMesh() { return *Show().EngineRef()->Get<MeshFilter>()->Shape; }
  MeshRenderer& Renderer() { return *Show().EngineRef()->Get<MeshRenderer>(); }

  Text2dCommand _command;
};

TEST_F(Text2dTest, DrawsEachCharacterWithItsTexture) {
  Load({OpaqueTexture(5), OpaqueTexture(7)});
  Write({5, 0, 5, 7});
  const Mesh& mesh = ShownMesh();
  // Six indices for a character: texture 5 has two characters and gets 12, texture 7 has one and
  // gets 6. The invisible one adds none.
  EXPECT_THAT(mesh.SubMeshes, ElementsAre(SizeIs(12), SizeIs(6)));
  EXPECT_THAT(Renderer().SharedMaterials(),
              ElementsAre(_layer.Materials.GetTextureMaterial(5)->EngineTextureMaterial(),
                          _layer.Materials.GetTextureMaterial(7)->EngineTextureMaterial()));
  // The last index belongs to the bottom right corner of the fourth character. Its left edge is at
  // 30 and its right edge at 40. Y is negated in the mesh, from 20 to -20, but not in the texture
  // coordinates: 40 / 100 and 20 / 100.
  const int corner = mesh.SubMeshes[1].back();
  EXPECT_EQ(mesh.Vertices.at(corner), Vector3(40, -20));
  EXPECT_EQ(mesh.Uvs[0].at(corner), Vector4(0.4f, 0.2f));

  Write({});
  _command.Dirty = true;
  EXPECT_TRUE(ShownMesh().Vertices.empty());
}

TEST_F(Text2dTest, DoesOnlyTheWorkThatIsNew) {
  _layer.AddTexture(5);
  Write({5});
  _command.Position = {100, 200, -1};
  const RectTransform& rect = Show().EngineRef()->Rect();
  EXPECT_EQ(rect.LocalPosition(), Vector3(100, -200, -1));

  // Two characters now, but neither Dirty nor a new color announces them, so the mesh keeps the
  // four vertices of the first one.
  Write({5, 5});
  _command.Position.X += 5e-6f;  // too little to count as a move
  EXPECT_THAT(ShownMesh().Vertices, SizeIs(4));
  _command.Position.X = 110;
  EXPECT_THAT(ShownMesh().Vertices, SizeIs(4));
  EXPECT_EQ(rect.LocalPosition().X, 110);
  // A new color rebuilds the mesh even without Dirty, and this brings in the second character: 2 *
  // 4 vertices.
  _command.TextColor = 0x00FF00FF;
  EXPECT_THAT(ShownMesh().Vertices, SizeIs(8));

  Write({5});
  _command.Dirty = true;
  EXPECT_THAT(ShownMesh().Vertices, SizeIs(4));
  Write({5, 6});  // the second texture is missing, so the old text stays
  EXPECT_THAT(ShownMesh().Vertices, SizeIs(4));
}

TEST_F(Text2dTest, IsAlignedInsideItsTransforms) {
  _layer.AddTexture(5);
  Write({5});
  _command.HasTransforms = true;
  // ScaleY counts for both axes, and the 9 in ScaleX must have no effect. The scaled width is 200
  // * 0.5 = 100, so alignment 1 moves the text left by half of that, 50, and alignment 2 by the
  // full 100.
  _command.TransformStorage = {.Width = 200, .Height = 116, .ScaleX = 9, .ScaleY = 0.5f, .Transforms = {{}}};
  for (const auto& [alignment, left] : {std::pair(0, 0), {1, -50}, {2, -100}, {3, 0}}) {
    _command.TransformStorage.Alignment = alignment;
    _command.Dirty = true;
    const RectTransform& rect = Show().EngineRef()->Rect();
    EXPECT_EQ(rect.LocalPosition(), Vector3(static_cast<float>(left), 12.5f)) << alignment;
    EXPECT_EQ(rect.LocalScale(), Vector3(0.5f, 0.5f, 1));
  }
}

TEST_F(Text2dTest, TakesItsColorAndMask) {
  _layer.AddTexture(5);
  Write({5});
  auto& version = TessalineNativeFactory::Settings().ManifestVersion;
  // The settings are shared by the whole process, so the old version is put back below.
  const auto before = std::exchange(version, {2, 0});
  const auto color = [&] { return Renderer().Properties.GetColor("_Color"); };
  EXPECT_EQ(color(), Color(1, 0, 0, 128 / 255.0f));
  version = {1, 9};
  // The color value itself is unchanged, so Dirty is what makes the text apply it again under the
  // older version, where the bytes are not divided by 255.
  _command.Dirty = true;
  EXPECT_EQ(color(), Color(255, 0, 0, 128));
  version = before;

  AnnounceMask(90, 1);
  _layer.PlaceMask(90, {0, 0, 840, 1050});
  _command.TextMaskInfo = MaskBy(1);
  EXPECT_THAT(ShownMesh().Uvs[1], Each(Vector4(0, 0.5f, 0, 1)));
  Show().FinalizeFrame();
  _layer.PlaceMask(90, {0, 0, 420, 1050});
  // FindText instead of Show: the text must notice the moved mask without a new command. 420 of
  // 1680 gives 0.25.
  _layer.Objects.FindText(kText)->CheckMaskUpdates();
  EXPECT_THAT(ShownMesh().Uvs[1], Each(Vector4(0, 0.25f, 0, 1)));
}

TEST_F(Text2dTest, FollowsAStencilMaskThatComesAndGoes) {
  Load({OpaqueTexture(5)});
  Write({5});
  // Mask 4 does not exist yet, so the text is drawn with the plain material.
  _command.TextMaskInfo = MaskBy(4);
  auto& texture = *_layer.Materials.GetTextureMaterial(5);
  EXPECT_EQ(Renderer().SharedMaterial(), texture.EngineTextureMaterial());
  AddStencilMask(4);
  // The stencil reference is 1, although the id of the mask is 4.
  EXPECT_EQ(Renderer().SharedMaterial(), texture.GetMaterialWithStencilRef(1));
  _layer.Masks.UnloadComplexMask(kMaskRoot);
  EXPECT_EQ(Renderer().SharedMaterial(), texture.EngineTextureMaterial());
}

}  // namespace
}  // namespace qs::script_rendering
