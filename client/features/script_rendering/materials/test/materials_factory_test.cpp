/*
 * Runs the materials factory in a staged engine and checks what it stores, records and logs.
 * Assets reach it from scene files, native manifests, universal asset files, page messages and
 * run-time calls; the tests read them back by hash and match log lines by fragments of their text.
 * Clean-up is tested in its two stages, sounds last. The final test needs no factory and checks
 * how a video converts frame numbers.
 */
#include "client/features/script_rendering/materials/materials_factory.h"

#include <gmock/gmock.h>

#include <sstream>

#include "base/json.h"
#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/image_sequence.h"
#include "client/features/script_rendering/materials/skeleton_material.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "client/features/script_rendering/materials/testing/fake_sound_decoder.h"
#include "client/features/script_rendering/materials/testing/palette_png.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/materials/video_texture_material.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class MaterialsFactoryTest : public testing::Test {
 protected:
  MaterialsFactoryTest() {
    // Comes before any sound is loaded, since the clips decode through this library.
    FakeSoundDecoder::Install(*_stage.Platform().Libraries);
    _factory = &_stage.Engine().GetScene().Create("Endpoint").Add<MaterialsFactory>();
  }
  // DeviceType is static and would otherwise carry over into the next test.
  ~MaterialsFactoryTest() override { MaterialsFactory::DeviceType.clear(); }

  std::string Write(const std::string& name, const std::string& content) {
    _stage.Platform().Files->Write(_stage.Platform().Root / name, content);
    return _stage.Platform().Root / name;
  }

  // Returns the hashes that the file has added.
  std::vector<std::uint32_t> Load(const std::vector<SceneNode>& nodes) {
    // Each call writes to the same file name, so a later scene replaces the file but not the
    // assets that the factory already holds.
    TessalineFileContents contents{.File = "main.tessaline"};
    EXPECT_TRUE(TessalineDeserializer(Write(contents.File, SceneFile(nodes)), *_factory, contents).IsValid());
    return contents.Hashes;
  }

  static std::string SomeSound() { return FakeSoundDecoder::Encode({}, {1, 2, 3}); }
  static SceneNode Skeleton(std::uint32_t hash, const std::string& resources) {
    SceneNode node("SkeletonAnimation");
    node.Number("Hash", hash).Bytes("Resources", resources);
    return node;
  }

  Stage _stage;
  // Lives on an object in the scene of _stage, so the fixture does not delete it.
  MaterialsFactory* _factory;
};

TEST_F(MaterialsFactoryTest, LoadsTheAssetsOfASceneFile) {
  // 7 occurs twice because a texture and a video may share a hash: each kind has its own map. The
  // font is ignored, texture 12 has no data, and skeleton 13 is stored but not recorded.
  EXPECT_THAT(Load({SceneNode::Texture(7, 2, 1, "12345678"), SceneNode::ImageSequence(8, {{7, {1, 0, 1, 1}}, {9, {}}}),
                    SceneNode::Video(7, 640, 480, 15, "video"), SceneNode::Sound(10, SomeSound()),
                    SceneNode("Font").Number("Hash", 11), SceneNode::Texture(12, 1, 1, ""),
                    Skeleton(13, R"({"skel": "a.skel", "atlas": "a.atlas"})")}),
              ElementsAre(7, 8, 7, 10));

  const auto& texture = _factory->GetTextureMaterial(7);
  EXPECT_EQ(texture->GetDescription().Width, 2u);
  EXPECT_THAT(texture->EngineTextureMaterial()->GetTexture(Material::kMainTexture)->DrawnPixels(),
              ElementsAre('1', '2', '3', '4', '5', '6', '7', '8'));
  EXPECT_THAT(_factory->GetImageSequence(8)->Sequence, ElementsAre(7, 9));
  EXPECT_THAT(_factory->GetImageSequence(8)->SequenceRects, ElementsAre(Rectangle{1, 0, 1, 1}, Rectangle{}));
  EXPECT_EQ(_factory->GetVideoTexture(7)->Width(), 640u);
  EXPECT_THAT(_factory->GetVideoTextureKeys(), ElementsAre(7));
  EXPECT_EQ(_factory->GetAudioClip(10)->Cells(), 3);
  EXPECT_FALSE(_factory->GetTextureMaterial(12)) << "it has no data";
  EXPECT_EQ(_factory->GetSkeletonMaterial(13)->SheetFilename, "a.atlas");
  EXPECT_EQ(_factory->GetSkeletonMaterial(13)->RootFolder, _stage.Platform().Root.Path());
  EXPECT_EQ(_factory->ToString(),
            "TextureMap size: 1 VideoTextureMap size: 1 AudioClipMap size: 1 ImageSequenceMap size: 1");

  // The first asset of a hash counts.
  EXPECT_THAT(Load({SceneNode::Texture(7, 1, 1, "abcd"), SceneNode::Texture(14, 1, 1, "abcd")}), ElementsAre(14));
  EXPECT_EQ(_factory->GetTextureMaterial(7), texture);
}

TEST_F(MaterialsFactoryTest, FailsForDamagedSceneFiles) {
  // Each row pairs a fragment of the expected warning with the content that causes it. For
  // instance, 10 by 10 pixels of four bytes need 400 bytes, and the width 0xFFFFFFFF is reported
  // as the signed number -1. The Hash of one byte is too short for a 32-bit value.
  const std::pair<std::string, std::string> damaged[] = {
      {"Failed to parse tessaline header", "no scene file"},
      {"A node has no attribute Hash", SceneFile({SceneNode("Texture")})},
      {"A node has no attribute Frames", SceneFile({SceneNode("ImageSequence").Number("Hash", 1)})},
      {"A value is too short", SceneFile({SceneNode("AudioClip").Bytes("Hash", "1")})},
      {"No texture can be -1 by 1 pixels large", SceneFile({SceneNode::Texture(1, 0xFFFFFFFF, 1, "abcd")})},
      {"needs 400 bytes, not 4", SceneFile({SceneNode::Texture(1, 10, 10, "abcd")})},
      {"Expected a text", SceneFile({Skeleton(1, "{")})},
  };
  for (const auto& [error, bytes] : damaged) {
    // Made anew for each row, so a warning from an earlier row cannot satisfy this one.
    const LogLines warnings(LogLevel::Warn);
    TessalineFileContents contents{.File = "main.tessaline"};
    EXPECT_FALSE(TessalineDeserializer(Write(contents.File, bytes), *_factory, contents).IsValid()) << error;
    EXPECT_THAT(contents.Hashes, IsEmpty());
    EXPECT_THAT(warnings(), Contains(HasSubstr(error)));
  }
  TessalineFileContents contents;
  EXPECT_FALSE(TessalineDeserializer(_stage.Platform().Root / "missing", *_factory, contents).IsValid());

  const LogLines warnings(LogLevel::Warn);
  // A skeleton without its second file name is left out with a warning, but the scene file still
  // counts as valid, which Load checks.
  Load({Skeleton(1, R"({"skel": "a.skel"})")});
  EXPECT_FALSE(_factory->GetSkeletonMaterial(1));
  EXPECT_THAT(warnings(), Contains(HasSubstr("Invalid SkeletonMaterial found")));
}

TEST_F(MaterialsFactoryTest, LoadsTheEntriesOfANativeManifest) {
  // The texture's hash is above 2147483647, the largest signed 32-bit number, so it must be read
  // as unsigned. The data follows Width and Height: 1 by 1 pixel takes 4 bytes, where the scaled 2
  // by 3 would take 24. Two of the spines are incomplete, one without Resources and one empty.
  const Json manifest = Json::Parse(R"({"catalog": {
      "textures": {"entry": [{"Width": 1, "Height": 1, "ScaledWidth": 2, "ScaledHeight": 3, "SourceWidth": 4,
          "SourceHeight": 5, "HasAlpha": true, "Compression": false, "CompressionFormat": 0, "Hash": 4000000000,
          "IsSubRegion": false, "fileOffset": 3, "encodedSize": 4}]},
      "videos": {"entry": [{"ScaledWidth": 6, "ScaledHeight": 7, "ScaledFramerate": 60, "Hash": 2, "fileOffset": 0,
          "encodedSize": 3}]},
      "audio": {"entry": [{"Format": 1, "Hash": 3, "fileOffset": 0, "encodedSize": 1}]},
      "imagesequence": {"entry": [{"Hash": 4, "Frames": 1, "Sequence": [1],
          "SequenceRects": [{"left": 10, "top": 20, "right": 50, "bottom": 30}]}]},
      "spines": {"entry": [{"Hash": 6}, {}, {"Hash": 5, "Resources": {"skel": "a", "atlas": "b"}}]}}})");
  BufferedFileStream stream(std::make_unique<std::istringstream>("___rgba"));
  TessalineFileContents contents{.File = "main.tessaline"};
  const LogLines warnings(LogLevel::Warn);
  _factory->LoadMaterialsFromManifest(stream, manifest, &contents, "games/x/main.tessaline");
  EXPECT_THAT(warnings(), Contains(HasSubstr("Invalid SkeletonMaterial found")).Times(2));
  EXPECT_THAT(contents.Hashes, ElementsAre(4'000'000'000, 2, 3, 4));
  const auto& texture = _factory->GetTextureMaterial(4'000'000'000);
  EXPECT_EQ(texture->GetDescription().SourceHeight, 5u);
  EXPECT_THAT(texture->EngineTextureMaterial()->GetTexture(Material::kMainTexture)->DrawnPixels(),
              ElementsAre('r', 'g', 'b', 'a'));
  EXPECT_EQ(_factory->GetVideoTexture(2)->EncodedSize(), 3u);
  // The manifest gives edges, which become a position and a size: the width is 50 - 10 = 40, the
  // height 30 - 20 = 10.
  EXPECT_THAT(_factory->GetImageSequence(4)->SequenceRects, ElementsAre(Rectangle{10, 20, 40, 10}));
  EXPECT_EQ(_factory->GetSkeletonMaterial(5)->RootFolder, "games/x");

  // This entry does not say where its data lies. The call throws, whereas the scene file reader
  // reports damage through IsValid.
  const Json damaged = Json::Parse(R"({"catalog": {"audio": {"entry": [{"Format": 1, "Hash": 9}]}}})");
  EXPECT_THROW(_factory->LoadMaterialsFromManifest(stream, damaged, nullptr, ""), FormatException);
}

TEST_F(MaterialsFactoryTest, LoadsTheFilesOfTheUniversalPackaging) {
  // Sets the path fields before it asks for LocalPath. Empty content leaves the file missing. The
  // returned reference holds only until the next add to the same vector, so its fields must be set
  // before that.
  const auto add = [&]<class T>(std::vector<T>& assets, std::uint32_t hash, const std::string& content) -> T& {
    T& asset = assets.emplace_back();
    asset.Path = std::to_string(hash);
    asset.Scene = {.LocalBase = _stage.Platform().Root.Path(), .SceneName = "main"};
    asset.Hash = hash;
    if (!content.empty()) _stage.Platform().Files->Write(asset.LocalPath(), content);
    return asset;
  };
  // One PNG row: the filter byte 0, then the palette indices 1 and 0. The length is given because
  // the leading zero byte would otherwise end the text.
  const std::string row = PalettePng::Deflated(std::string("\0\1\0", 3));
  SceneConfig scene;
  TextureAsset& font = add(scene.Textures, 1, "headerRGBArgbarest");
  // Skips the six bytes of the word header. The 2 by 1 pixels take the next eight bytes, and the
  // last four are left over.
  font.FileOffset = 6;
  font.Width = 2;
  font.Height = 1;
  add(scene.Textures, 2,
      PalettePng::File(
          {PalettePng::Header(2, 1), PalettePng::Chunk("PLTE", "RGBrgb"), PalettePng::Chunk("IDAT", row)}));
  // Texture 3 has no file, 4 no PNG signature and 5 no chunks. None of these failures may keep the
  // later assets from loading.
  add(scene.Textures, 3, "");
  add(scene.Textures, 4, "no picture");
  add(scene.Textures, 5, PalettePng::File({}));
  add(scene.Videos, 6, "video").Width = 640;
  add(scene.Audios, 7, SomeSound());
  add(scene.ImageSequences, 8, "").SequenceRects = {{1, {0, 0, 5, 6}}};

  const LogLines warnings(LogLevel::Warn);
  _factory->LoadMaterialsFromUniversalScene(scene);
  for (const char* each : {"asset 3 cannot be loaded", "Not a png", "asset 5 cannot be loaded"}) {
    EXPECT_THAT(warnings(), Contains(HasSubstr(each)));
  }
  EXPECT_EQ(_factory->ToString(),
            "TextureMap size: 2 VideoTextureMap size: 1 AudioClipMap size: 1 ImageSequenceMap size: 1");

  const auto pixels = [](const std::shared_ptr<Material>& material, std::string_view name) {
    const auto& drawn = material->GetTexture(name)->DrawnPixels();
    return std::string(drawn.begin(), drawn.end());
  };
  EXPECT_EQ(pixels(_factory->GetTextureMaterial(1)->EngineTextureMaterial(), Material::kMainTexture), "RGBArgba");
  const auto& palette = _factory->GetTextureMaterial(2)->EngineClippableTextureMaterial();
  // The main texture holds palette indices, not colours. The colours are in a second texture,
  // where each three-byte entry of the file gains an alpha of 0xFF.
  EXPECT_EQ(pixels(palette, Material::kMainTexture), std::string("\1\0", 2));
  EXPECT_EQ(pixels(palette, "_Palette").substr(0, 8), "RGB\xFFrgb\xFF");
  EXPECT_EQ(palette->GetTexture("_Palette")->Name, "PngPalette:2");
  EXPECT_NE(palette, _factory->GetTextureMaterial(2)->EngineTextureMaterial());
  // The new value must reach the material that was handed out before.
  _factory->UpdatePngBlendValue(0.5f);
  EXPECT_EQ(palette->GetFloat("_BlendValue"), 0.5f);
  EXPECT_THAT(_factory->GetImageSequence(8)->SequenceRects, ElementsAre(Rectangle{0, 0, 5, 6}));
}

TEST_F(MaterialsFactoryTest, AnnouncesTheMasksOfMessagesAndManifests) {
  auto& masks = _stage.Engine().GetScene().Create("Masks").Add<MaskManager>();
  // 4100 announces a mask, and four words follow: root 7, bank 1, bits 2 and a 99 that the check
  // below does not use.
  _factory->LoadMaterials({.Uint32Payload = {4100, 7, 1, 2, 99}});
  EXPECT_TRUE(masks.GetMaskInstance({.MaskRootId = 7, .MaskBank = 1, .MaskBits = 2}));

  MaterialsFactory::DeviceType = "phone";
  // 18 floats are six vertices, or two triangles, and the mask of that size adds no hash below.
  // The one with 21 floats does.
  const auto mask = [](int id, int floats) {
    return JsonObject{{"bank", 1}, {"bitPlane", 1}, {"HashAssetId", id}, {"ModelVertices", JsonArray(floats, Json(1))}};
  };
  const Json manifest = JsonObject{
      {"catalog",
       JsonObject{{"sceneMasks", JsonObject{{"entry", JsonObject{{"phone", JsonArray{mask(5, 18), mask(6, 21)}},
                                                                 {"tablet", JsonArray{mask(8, 21)}}}}}}}}};
  BufferedFileStream stream(std::make_unique<std::istringstream>(""));
  TessalineFileContents contents{.File = "main.tessaline"};
  _factory->LoadMaterialsFromManifest(stream, manifest, &contents, "");
  // Mask 8 is absent because it is listed for tablets and DeviceType is phone.
  EXPECT_THAT(contents.Hashes, ElementsAre(6));
}

TEST_F(MaterialsFactoryTest, ReleasesItsMaterialsInTwoStages) {
  Load({SceneNode::Texture(7, 1, 1, "abcd"), SceneNode::Sound(7, SomeSound()), SceneNode::Sound(8, SomeSound()),
        SceneNode::Video(9, 1, 1, 30, "")});
  // A pointer of its own, so the texture can still be examined after the factory has let go of it.
  const auto texture = _factory->GetTextureMaterial(7)->EngineTextureMaterial()->GetTexture(Material::kMainTexture);
  // One call unloads one kind: first the texture, then the sound of the same hash. The third call
  // finds nothing.
  EXPECT_TRUE(_factory->UnloadMaterial(7));
  EXPECT_TRUE(texture->IsDestroyed());
  EXPECT_FALSE(_factory->GetTextureMaterial(7));
  EXPECT_TRUE(_factory->GetAudioClip(7));
  EXPECT_TRUE(_factory->UnloadMaterial(7));
  EXPECT_FALSE(_factory->UnloadMaterial(7));

  // Holding the old material keeps its address from being reused, which could make the comparison
  // below fail by chance.
  const auto opaque = TemplateTextureStore::Get().Opaque_NoStencil;
  _factory->CleanUp_Stage1();
  _factory->CleanUp_Stage1();
  EXPECT_FALSE(_factory->GetVideoTexture(9));
  EXPECT_TRUE(_factory->GetAudioClip(8));
  EXPECT_NE(TemplateTextureStore::Get().Opaque_NoStencil, opaque);
  _stage.Step();
  EXPECT_EQ(_stage.Engine().GetScene().Find("SkeletonFactories"), nullptr);

  // The factory stays registered after stage 1, while it still holds sounds. Stage 2 clears
  // Instance.
  EXPECT_EQ(MaterialsFactory::Instance(), _factory);
  _factory->CleanUpAudio_Stage2();
  EXPECT_FALSE(_factory->GetAudioClip(8));
  EXPECT_EQ(MaterialsFactory::Instance(), nullptr);
}

TEST_F(MaterialsFactoryTest, TakesOneRunTimeAssetPerHash) {
  const auto picture = Make<Texture>(3, 2);
  const Material original("Shine");
  const auto made = _factory->InsertDynamicTextureAsset(picture, 5, original);
  EXPECT_EQ(_factory->GetTextureMaterial(5), made);
  EXPECT_EQ(made->GetDescription().SourceWidth, 3u);
  EXPECT_EQ(made->EngineTextureMaterial()->Shader, "Shine");
  EXPECT_FALSE(made->GetMaterialWithStencilRef(1));
  EXPECT_FALSE(_factory->InsertDynamicTextureAsset(picture, 5, original));
  _factory->UnloadMaterial(5);
  // A texture from a scene file is destroyed when it is unloaded; this one was passed in and
  // outlives its material.
  EXPECT_FALSE(picture->IsDestroyed()) << "it is the caller's";

  // Hash 5 is free again after the unload. The call takes no frame rate, and the video gets 15.
  EXPECT_EQ(_factory->InsertDynamicVideoAsset({1, 2}, 5, 640, 480)->ScaledFrameRate(), 15u);
  EXPECT_FALSE(_factory->InsertDynamicVideoAsset({1, 2}, 5, 640, 480));
}

TEST_F(MaterialsFactoryTest, LogsWhatAMessageCannotAnnounce) {
  const LogLines errors(LogLevel::Error);
  // 4096 is reported as a texture and 5000 by its number. The third message has three words after
  // 4100, where a mask takes four. The empty message logs nothing, so four calls give three
  // errors.
  _factory->LoadMaterials({.Uint32Payload = {4096, 1}});
  _factory->LoadMaterials({.Uint32Payload = {5000}});
  _factory->LoadMaterials({.Uint32Payload = {4100, 7, 1, 2}});
  _factory->LoadMaterials({});
  EXPECT_THAT(errors(),
              ElementsAre(HasSubstr("Being instructed to load Texture"), HasSubstr("Being instructed to load 5000"),
                          HasSubstr("The message of a mask is cut off")));
}

// No stage is set up here: the constructor works without a video manager.
TEST(VideoTextureMaterial, ConvertsTheGamesFrames) {
  struct Row {
    std::uint32_t Stored, Rate, Frame;
  };
  // The scale is 30 divided by the rate, without fractions. For 15 it is 2, so frame 8 becomes 8 /
  // 2 = 4; for 20 it is 1 and the frame stays 8. For 60 it is 0, and the result is frame 0. A
  // stored rate of 0 counts as 30.
  for (const auto& [stored, rate, frame] : {Row{0, 30, 8}, Row{15, 15, 4}, Row{20, 20, 8}, Row{60, 60, 0}}) {
    const VideoTextureMaterial video(1, 1, stored, 1, {});
    EXPECT_EQ(video.ScaledFrameRate(), rate);
    EXPECT_EQ(video.FrameOf(8), frame) << stored;
  }
}

}  // namespace
}  // namespace qs::script_rendering
