/*
 * Checks the materials that draw the textures and masks of script games, from the choice of a
 * pixel format to what is left after Dispose. The texture tests build small 4x4 textures through
 * the fixture, set the simulated platform where the format depends on it, and look at the
 * resulting engine materials. The mask tests cover reading a mask from the words of a message, and
 * the child object through which a complex mask writes to the stencil buffer.
 */
#include "client/features/script_rendering/materials/texture_material.h"

#include <gmock/gmock.h>

#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Platform = MaterialsFactory::Platform;

class TextureMaterialTest : public testing::Test {
 protected:
  // The simulated platform is static and outlives a test, so it is set back here, even if the test
  // fails halfway.
  ~TextureMaterialTest() override { MaterialsFactory::SimulatedPlatform = Platform::Desktop; }

  // The 64 default bytes are exactly 4 x 4 pixels of four bytes, enough for the uncompressed
  // format.
  static std::shared_ptr<TextureMaterial> Make4x4(std::uint32_t code, bool isCompressed, bool hasAlpha = false,
                                                  std::vector<std::uint8_t> bytes = std::vector<std::uint8_t>(64)) {
    TextureMaterial::Description description{4, 4, 4, 4, 4, 4};
    description.CompressionFormat = code;
    description.Compressed = isCompressed;
    description.HasAlpha = hasAlpha;
    return Make<TextureMaterial>(description, std::move(bytes));
  }
  static std::shared_ptr<Texture> Picture(const std::shared_ptr<Material>& material) {
    return material->GetTexture(Material::kMainTexture);
  }

  Stage _stage;
};

TEST_F(TextureMaterialTest, ChoosesTheFormatForThePlatform) {
  struct Row {
    Platform On;
    std::uint32_t Code;
    bool IsCompressed;
    TextureFormat Format;
    std::string Error;
  };
  // Code 1234 stands for a code without a format of its own: each platform then falls back to its
  // default, such as Etc1 on Android. A known code that the platform can't use, such as 37492 on
  // Android, adds an error but keeps its format. Desktop accepts the same code without an error.
  const Row rows[] = {
      {Platform::Android, 0, false, TextureFormat::Rgba32, ""},
      {Platform::Android, 1234, true, TextureFormat::Etc1, ""},
      {Platform::IPhone, 1234, true, TextureFormat::PvrtcRgba4, ""},
      {Platform::Desktop, 1234, true, TextureFormat::Rgba32, ""},
      {Platform::Android, 37492, true, TextureFormat::Etc2Rgb, "Texture format invalid (ETC2_RGB)"},
      {Platform::Android, 32856, true, TextureFormat::PvrtcRgba4, "Texture format invalid (PVRTC_RGBA4)"},
      {Platform::IPhone, 36196, true, TextureFormat::Etc1, "Texture format invalid (ETC_RGB4)"},
      {Platform::IPhone, 35840, true, TextureFormat::PvrtcRgb4, ""},
      {Platform::Desktop, 37492, true, TextureFormat::Etc2Rgb, ""},
      {Platform::Android, 37821, true, TextureFormat::Astc12x12, ""},
      {Platform::Android, 37499, true, TextureFormat::Etc2RgbaCrunched, ""},
  };
  for (const Row& row : rows) {
    MaterialsFactory::SimulatedPlatform = row.On;
    const auto texture = Make4x4(row.Code, row.IsCompressed);
    EXPECT_EQ(Picture(texture->EngineTextureMaterial())->Format(), row.Format) << row.Code;
    // An empty text in the row means that no error may be recorded.
    EXPECT_EQ(texture->HasErrors() ? texture->LoadingErrors()[0] : "", row.Error) << row.Code;
  }
}

TEST_F(TextureMaterialTest, MakesAMaterialForEachWayOfDrawing) {
  const auto& templates = TemplateTextureStore::Get();
  const auto opaque = Make4x4(0, false);
  // An opaque texture needs two materials, since clipping at a mask's edge takes a shader with
  // alpha. A transparent one has that shader already and uses one material for both.
  EXPECT_EQ(opaque->EngineTextureMaterial()->Shader, templates.Opaque_NoStencil->Shader);
  EXPECT_EQ(opaque->EngineClippableTextureMaterial()->Shader, templates.AlphaSingleTexture_NoStencil->Shader);
  EXPECT_TRUE(opaque->EngineClippableTextureMaterial()->IsInstanced);

  const auto transparent = Make4x4(0, false, true);
  EXPECT_EQ(transparent->EngineTextureMaterial(), transparent->EngineClippableTextureMaterial());
  const auto stencil = transparent->GetMaterialWithStencilRef(3);
  EXPECT_EQ(stencil->Shader, templates.AlphaSingleTexture_WithStencil->Shader);
  EXPECT_EQ(stencil->GetInt("_StencilRef"), 3);
  // Materials are kept by their stencil reference, so the same number gives the same object and
  // another number a new one.
  EXPECT_EQ(transparent->GetMaterialWithStencilRef(3), stencil);
  EXPECT_NE(transparent->GetMaterialWithStencilRef(4), stencil);

  // The test still holds the picture and the stencil material here. Dispose must destroy the
  // texture all the same and take it out of the material, so that nothing draws a destroyed
  // texture.
  const auto picture = Picture(stencil);
  transparent->Dispose();
  EXPECT_TRUE(picture->IsDestroyed());
  EXPECT_FALSE(Picture(stencil));
  EXPECT_FALSE(transparent->IsReady());
  EXPECT_FALSE(transparent->GetMaterialWithStencilRef(3));

  EXPECT_FALSE(Make4x4(0, false, false, {})->IsReady());
}

TEST_F(TextureMaterialTest, FindsTheOpacityOfSomeFormatsBehindTheColours) {
  MaterialsFactory::SimulatedPlatform = Platform::Android;
  // The first 8 bytes are the colours and the last 8 the opacity, each a full 4x4 block at four
  // bits a pixel. Different values show which half went into which texture. With 15 bytes, as
  // tested at the end, the two halves don't fit.
  std::vector<std::uint8_t> bytes(16, 1);
  std::fill(bytes.begin() + 8, bytes.end(), 2);
  const auto texture = Make4x4(36196, true, true, bytes);
  const auto& material = texture->EngineTextureMaterial();
  EXPECT_THAT(Picture(material)->DrawnPixels(), testing::Each(1));
  EXPECT_THAT(material->GetTexture(Material::kAlphaTexture)->DrawnPixels(), ElementsAre(2, 2, 2, 2, 2, 2, 2, 2));
  EXPECT_TRUE(texture->GetMaterialWithStencilRef(1)->GetTexture(Material::kAlphaTexture));
  EXPECT_THROW(Make4x4(36196, true, true, std::vector<std::uint8_t>(15)), ArgumentException);
}

TEST_F(TextureMaterialTest, PatchesTheMarkerInCrunchedData) {
  std::vector<std::uint8_t> bytes(40);
  bytes[0] = 'H';
  bytes[1] = 'x';
  // The marker fills bytes 25 to 28, where CRNHeader keeps its first user data. Only the exact
  // sequence DE AD BE EF is patched, its last byte becoming 01; with EE at the end, the data stays
  // as it is.
  for (const auto& [from, to] : {std::pair{0xEF, 0x01}, std::pair{0xEE, 0xEE}}) {
    std::copy_n(std::vector<std::uint8_t>{0xDE, 0xAD, 0xBE, static_cast<std::uint8_t>(from)}.begin(), 4, &bytes[25]);
    const auto texture = Make4x4(37498, true, false, bytes);
    EXPECT_EQ(Picture(texture->EngineTextureMaterial())->DrawnPixels()[28], to);
  }
}

TEST(MaskMaterial, IsReadFromTheWordsOfAMessage) {
  // The words are the root element, the first bank, the bit plane and the hash, in this order.
  const std::uint32_t words[] = {7, 2, 5, 99};
  std::size_t position = 0;
  const auto mask = MaskMaterial::Create(words, position);
  // Create moves the position past the four words it used, so a message can go on behind them. The
  // second call below starts at the end and must throw rather than read on.
  EXPECT_EQ(position, 4u);
  mask->AddBank(3);
  // A bank that is added twice is listed twice.
  mask->AddBank(3);
  EXPECT_EQ(mask->ToString(), "MaskMaterial => RootElementId: 7, BitPlane: 5, Hash: 99, Banks: [2,3,3]");
  EXPECT_THROW(MaskMaterial::Create(words, position), FormatException);
}

TEST(ComplexMaskMaterial, DrawsItsTrianglesIntoTheStencilBuffer) {
  Stage stage;
  GameObject& root = stage.Engine().GetScene().Create("MaskRoot");
  // Three numbers make a vertex: y changes its sign, and the third number is not used. The last
  // two of the eleven numbers don't make a vertex and are dropped.
  const std::vector<float> vertices = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
  const auto mask = ComplexMaskMaterial::Create(vertices, 1, 2, 3, 4, root, Material("Writer"), 16);

  GameObject* writer = root.FindChild("cm");
  ASSERT_TRUE(writer);
  EXPECT_EQ(writer->Layer(), 16);
  EXPECT_EQ(writer->Rect().LocalPosition(), Vector3(0, 0, -10));
  EXPECT_EQ(writer->Get<MeshRenderer>()->SharedMaterial()->GetInt("_StencilRef"), 16);
  const std::shared_ptr<Mesh> mesh = writer->Get<MeshFilter>()->Shape;
  EXPECT_THAT(mesh->Vertices, ElementsAre(Vector3(1, -2), Vector3(4, -5), Vector3(7, -8)));
  EXPECT_THAT(mesh->Triangles(), ElementsAre(0, 1, 2));

  // Eight vertices give two triangles; the two left over get no indices. The mesh object stays the
  // same, so the pointer taken above sees the update.
  mask->UpdateMesh(std::vector<Vector3>(8));
  EXPECT_THAT(mesh->Triangles(), ElementsAre(0, 1, 2, 3, 4, 5));
  mask->Disable();
  EXPECT_FALSE(writer->IsActive());
  mask->Enable();
  EXPECT_TRUE(writer->IsActive());
  // Dispose empties the mesh at once, even though the test still refers to it.
  mask->Dispose();
  EXPECT_THAT(mesh->Vertices, IsEmpty());
  // Both calls must be harmless after Dispose. The child is looked up again after a step of the
  // stage, not through the old pointer, which may no longer be valid.
  mask->Enable();
  mask->Dispose();
  stage.Step();
  EXPECT_FALSE(root.FindChild("cm"));
}

}  // namespace
}  // namespace qs::script_rendering
