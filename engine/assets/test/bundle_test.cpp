/*
 * Tests bundles from end to end: each test writes folders or archives into a fake platform's
 * files, opens them through Assets and checks what loads, what is refused and with which message.
 * Asynchronous work advances only when a test steps the engine, so the number of frames can be
 * checked as well. Two small classes, a record and a component that refers to it and to the next
 * component, serve to build references, cycles and long chains. The limits on memory, chain length
 * and archive content are tested from both sides where possible.
 */
#include "engine/assets/bundle.h"

#include <gtest/gtest.h>

#include "engine/assets/asset_field.h"
#include "engine/assets/assets.h"
#include "engine/assets/bundle_content.h"
#include "engine/assets/bundle_manifest.h"
#include "engine/assets/late_sprites.h"
#include "engine/assets/text_asset.h"
#include "engine/device/hashes.h"
#include "engine/engine.h"
#include "engine/files/archive.h"
#include "engine/files/archive_writer.h"
#include "engine/files/files.h"
#include "engine/graphics/picture.h"
#include "engine/platform.h"
#include "engine/scene/fields.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs {
namespace {

class Season : public DataAsset {
 public:
  Setting<int> Days{"Days", 30};
  Asset<Sprite> Logo{"Logo", Presence::Optional};
  // Static, so a test can see without the object that OnLoaded ran, and that the fields were
  // already filled by then.
  static inline int LoadedDays = 0;
  void OnLoaded() override { LoadedDays = Days; }
};

class Tile : public Component {
 public:
  // This one is not optional, so the tiles written below name a season; a generated tile gets a
  // generated one.
  Asset<Season> Of{"_season"};
  TemplateRef<Tile> Next{"_next", Presence::Optional};
};

// A picture of one red pixel.
constexpr std::string_view kRedPixel(
    "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\x08\x02\0\0\0\x90wS\xde\0\0\0\x0cIDATx\x9c\x63\xf8\xcf\xc0\0\0\3\1"
    "\1\0\xc9\xfe\x92\xef\0\0\0\0IEND\xae\x42\x60\x82",
    69);

class BundleTest : public testing::Test {
 protected:
  std::shared_ptr<Bundle> Open(const std::string& name) { return Assets::Current().Open(Platform.Root / name); }
  void Write(const std::string& name, std::string_view content) {
    Platform.Files->Write(Platform.Root / name, content);
  }
  std::vector<std::string> Errors() { return Platform.Log->Texts(LogKind::Error); }

  // Writes a bundle folder with one asset of each kind that other assets refer to.
  void WriteSeasons() {
    // Shows the forms an entry can take: a bare path, a value written in place, a path whose
    // content lies in another file, a type that overrides what the extension would give, and a
    // skeleton that is generated from a class name.
    Write("seasons/assets.json", R"([
        "Assets/Seasons/Tile.json",
        {"path": "Assets/Seasons/Spring.asset", "value": {"type": "Season", "fields": {"Days": 90, "Logo": "Logo"}}},
        {"path": "Assets/Seasons/Logo.png", "file": "logo.png"},
        {"path": "Key.json", "type": "text"},
        {"path": "Assets/Seasons/Grown.json", "type": "skeleton", "value": "Tile"}])");
    Write("seasons/Assets/Seasons/Tile.json",
          R"({"components": [{"type": "Tile", "fields": {"_season": "Assets/Seasons/Spring.asset"}}]})");
    Write("seasons/logo.png", kRedPixel);
    Write("seasons/Key.json", "{}");
  }

  // Of the tiles T0 to T<count - 1>, each of which refers to the next, every step-th from the first. The component of
  // each lies that many objects below its root.
  std::shared_ptr<Bundle> OpenChain(int count, int first = 0, int step = 1, int depth = 0) {
    // OpenChain(4, 1, 2) writes T1 and T3 into the folder chain1. T1 refers to T2, which has to
    // come from another bundle, and T3 is the last and refers to null.
    std::string list = R"([{"path": "S.asset", "value": {"type": "Season"}})";
    for (int i = first; i < count; i += step) {
      const std::string next = i + 1 < count ? "\"T" + std::to_string(i + 1) + '"' : "null";
      std::string members = R"("components": [{"type": "Tile", "fields": {"_season": "S", "_next": )" + next + "}}]";
      const std::string root = R"("components": [{"type": "Tile", "fields": {"_season": "S"}}], )";
      // Wraps the object from the inside out. With a depth of 2 the linked tile ends up in "c"
      // inside "c", and the root gets a Tile of its own that has a season but no next.
      for (int level = 1; level <= depth; ++level) {
        members = (level == depth ? root : "") + R"("children": [{"name": "c", )" + members + "}]";
      }
      list += R"(, {"path": "T)" + std::to_string(i) + R"(.json", "value": {)" + members + "}}";
    }
    // The first index is part of the folder's name, so two interleaved halves of a chain can be
    // open together.
    const std::string folder = "chain" + std::to_string(first);
    Write(folder + "/assets.json", list + "]");
    return Open(folder);
  }

  // Declared before the engine, so it exists when the engine is made and is destroyed after it.
  FakePlatform Platform;
  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(BundleTest, FindsAssetsByPathAndByNameAndOnlyOfTheRightType) {
  WriteSeasons();
  const auto bundle = Open("seasons");
  ASSERT_TRUE(bundle);
  // Paths come back in lower case and in the order of the list, while the lookups below ignore
  // case.
  EXPECT_EQ(bundle->AssetPaths(),
            (std::vector<std::string>{"assets/seasons/tile.json", "assets/seasons/spring.asset",
                                      "assets/seasons/logo.png", "key.json", "assets/seasons/grown.json"}));
  EXPECT_TRUE(bundle->Contains("SPRING"));
  EXPECT_FALSE(bundle->Contains("Summer"));

  const auto spring = bundle->Load<Season>("assets/seasons/SPRING.asset");
  ASSERT_TRUE(spring);
  EXPECT_EQ(Season::LoadedDays, 90);
  // The name keeps the case of the path in the list, not that of the request.
  EXPECT_EQ(spring->Name, "Spring");
  EXPECT_EQ(spring->Logo.Get(), bundle->Load<Sprite>("logo"));
  // The sprite and the texture come from one picture file, and both ways lead to the same texture
  // object.
  EXPECT_EQ(spring->Logo->From, bundle->Load<Texture>("Logo.png"));
  EXPECT_EQ(bundle->Load<GameObject>("Tile")->Get<Tile>()->Of.Get(), spring);
  EXPECT_EQ(bundle->Load<Tile>("Tile")->Of.Get(), spring);
  // The default of 30 and not Spring's 90: the skeleton's season is generated as well.
  EXPECT_EQ(*bundle->Load<Tile>("Grown")->Of->Days, 30);
  EXPECT_EQ(bundle->Load<TextAsset>("Key")->Text(), "{}");
  // An asset of another type gives null, and the check at the end shows that this logs no error.
  EXPECT_FALSE(bundle->Load<Texture>("Spring"));
  EXPECT_FALSE(bundle->Load<Season>("Tile"));
  EXPECT_TRUE(Errors().empty());
}

TEST_F(BundleTest, OpensArchivesOnAnotherThread) {
  for (const char* each : {"texts.zip", "texts.tar"}) {
    ArchiveWriter writer(Platform.Root / each);
    // 6 << 20 is 6,291,456 bytes, enough to make the unpacking a longer piece of work.
    writer.Add("a.txt", std::string(6 << 20, 'a'));
    writer.Add("b.txt", "b");
    writer.Finish();
  }
  const std::string path = Platform.Root / "texts.tar";
  std::vector<float> shares;
  const auto opened = Assets::Current().OpenAsync(path, Crc32(Platform.Files->Read(path)),
                                                  [&](float share) { shares.push_back(share); });
  EXPECT_FALSE(opened.IsDone());
  while (!opened.IsDone()) _engine->Step(0.1f);
  // Progress may repeat a value but must not go back, and it has to end at exactly 1.
  EXPECT_TRUE(std::is_sorted(shares.begin(), shares.end()));
  EXPECT_EQ(shares.back(), 1);
  EXPECT_EQ(opened.Result()->Load<TextAsset>("a")->Bytes.size(), 6u << 20);

  const auto bundle = Open("texts.zip");
  // The file is deleted after opening, so the loads that follow show that the bundle no longer
  // needs it.
  Platform.Files->Delete(Platform.Root / "texts.zip");
  EXPECT_EQ(bundle->Load<TextAsset>("b.txt")->Text(), "b");
  const auto text = bundle->LoadAsync<TextAsset>("b");
  // Even a short text that is already in memory is delivered by a later step, so callers see the
  // same order for all sizes.
  EXPECT_FALSE(text.IsDone());
  _engine->Step(0.1f);
  EXPECT_EQ(text.Result()->Text(), "b");

  // A bundle that is shipped inside the application's package.
  {
    ArchiveWriter writer(Platform.Root / "package.zip");
    writer.Add("assets/texts.tar", Platform.Files->Read(path));
    writer.Finish();
  }
  // The part before "!" names the package and the part after it the entry, so this opens an
  // archive inside an archive.
  EXPECT_TRUE(Assets::Current().Open("jar:file://" + (Platform.Root / "package.zip") + "!/assets/texts.tar"));

  CancellationSource cancel;
  const auto cancelled = Assets::Current().OpenAsync(path, 0, {}, cancel.Token());
  // Cancelled before the first step, so the operation must end as cancelled and not with a bundle.
  cancel.Cancel();
  _engine->Step(0.1f);
  EXPECT_TRUE(cancelled.IsCancelled());
}

TEST_F(BundleTest, LoadsAPictureInTheNextFrame) {
  // One pixel wide and two high, with four bytes for each pixel, which makes the 8 bytes that are
  // compared below.
  const auto png = Picture{1, 2, {1, 2, 3, 255, 5, 6, 7, 255}}.EncodePng();
  // There is no assets.json in this folder, so the files themselves are the assets.
  Write("pictures/good.png", std::string(png.begin(), png.end()));
  Write("pictures/bad.png", "no picture");
  const auto bundle = Open("pictures");
  // Two loads of one sprite are under way at once and must share their result instead of making
  // two sprites.
  const auto good = bundle->LoadAsync<Sprite>("good"), again = bundle->LoadAsync<Sprite>("good");
  const auto bad = bundle->LoadAsync<Sprite>("bad");
  EXPECT_FALSE(good.IsDone());
  _engine->Step(0.1f);
  EXPECT_EQ(good.Result()->From->Pixels(), (std::vector<std::uint8_t>{1, 2, 3, 255, 5, 6, 7, 255}));
  EXPECT_EQ(good.Result()->Area.Size(), Vector2(1, 2));
  EXPECT_EQ(again.Result(), good.Result());
  // The failure is kept in the operation and thrown when its result is asked for; neither
  // LoadAsync nor Step throws it.
  EXPECT_THROW(bad.Result(), TemplateException);
}

TEST_F(BundleTest, LoadsWhatALargeTemplateRefersToOverSeveralFrames) {
  // 40 << 10 is 40,960 spaces. They follow the JSON, where they change nothing but the size of the
  // file.
  const std::string padding(40 << 10, ' ');
  const auto tile = [&](const std::string& next) {
    return R"({"components": [{"type": "Tile", "fields": {"_season": "S", "_next": )" + next + "}}]}" + padding;
  };
  Write("tiles/S.asset", R"({"type": "Season"})");
  Write("tiles/First.json", tile("\"Second\""));
  Write("tiles/Second.json", tile("\"Third\""));
  Write("tiles/Third.json", tile("null"));
  // Torn is valid in itself. The file it refers to ends after "{", so the error has to travel from
  // the reference to the load that was asked for.
  Write("tiles/Torn.json", tile("\"Missing\""));
  Write("tiles/Missing.json", "{");
  const auto bundle = Open("tiles");
  const auto first = bundle->LoadAsync<Tile>("First");
  int frames = 0;
  for (; !first.IsDone(); ++frames) _engine->Step(0.1f);
  // The three tiles must not be read in a single frame; the exact number is left open.
  EXPECT_GT(frames, 3);
  EXPECT_EQ(&first.Result()->Next.Original().Next.Original(), bundle->Load<Tile>("Third").get());

  const auto torn = bundle->LoadAsync<Tile>("Torn");
  while (!torn.IsDone()) _engine->Step(0.1f);
  EXPECT_THROW(torn.Result(), TemplateException);
}

TEST_F(BundleTest, TellsWhatIsWrongWithAFile) {
  WriteSeasons();
  Write("cut.zip", "PK\3\4 and no more");
  // The 1 in the expected message counts from zero: "a.txt" is entry 0 and "b.txt" is entry 1.
  Write("odd/assets.json", R"(["a.txt", {"path": "b.txt", "type": "sound of music"}])");
  EXPECT_FALSE(Open("missing"));
  EXPECT_FALSE(Open("cut.zip"));
  EXPECT_FALSE(Open("odd"));
  EXPECT_FALSE(Assets::Current().Open(Platform.Root / "seasons", 5));
  const auto errors = Errors();
  // Each refused Open gives null and logs exactly one error, so the indices below follow the order
  // of the four calls.
  ASSERT_EQ(errors.size(), 4u);
  EXPECT_NE(errors[1].find("cut.zip"), std::string::npos);
  EXPECT_NE(errors[2].find("odd: assets.json: 1: b.txt: there is no asset type sound of music"), std::string::npos);
  EXPECT_NE(errors[3].find("its checksum is"), std::string::npos);

  // Returns the message of a failed load, or "none" if nothing was thrown, so messages can be
  // compared as plain strings.
  const auto failure = [](Bundle& bundle, std::string_view name) {
    try {
      bundle.Load<GameObject>(name);
    } catch (const TemplateException& caught) {
      return caught.Message();
    }
    return std::string("none");
  };
  // A and B refer to each other. The expected message lists each file, object, component and field
  // on the way, from the outside in, up to the reference that closes the circle.
  Write("broken/A.json", R"({"components": [{"type": "Tile", "fields": {"_season": "S", "_next": "B"}}]})");
  Write("broken/B.json", R"({"components": [{"type": "Tile", "fields": {"_season": "S", "_next": "A"}}]})");
  Write("broken/C.json", R"({"name": )");
  Write("broken/D.png", "no picture");
  Write("broken/E.xyz", "");
  Write("broken/F.wav", "RIFF");
  Write("broken/S.asset", R"({"type": "Season"})");
  const auto broken = Open("broken");
  EXPECT_EQ(failure(*broken, "A"), "A.json: /: Tile: _next: B.json: /: Tile: _next: A.json refers back to itself");
  // A failed load must leave nothing half made behind that would change the outcome of the next
  // one.
  EXPECT_EQ(failure(*broken, "A"), failure(*broken, "A"));
  EXPECT_TRUE(failure(*broken, "C").starts_with("C.json: "));
  EXPECT_EQ(failure(*broken, "D"), "D.png: it is no picture that can be read");
  EXPECT_EQ(failure(*broken, "F"), "F.wav: it is no sound that can be read");
  EXPECT_EQ(failure(*broken, "E"), "E.xyz: no asset type reads such a file");
}

TEST_F(BundleTest, ACutArchiveIsWholeOrRefused) {
  for (const std::string name : {"texts.zip", "texts.tar", "texts.tgz"}) {
    ArchiveWriter writer(Platform.Root / name);
    writer.Add("assets.json", R"(["a.txt", "b.txt"])");
    writer.Add("a.txt", "first");
    writer.Add("b.txt", "second");
    writer.Finish();
    const std::string whole = Platform.Files->Read(Platform.Root / name);
    ASSERT_TRUE(Open(name));
    // Steps of 256 cut a tar file both at the borders of blocks and in the middle of them: at 256,
    // 512, 768 and so on.
    const std::size_t step = name == "texts.tar" ? 256 : 7;  // a tar file is made of blocks of 512 bytes
    for (std::size_t size = 0; size < std::min<std::size_t>(whole.size(), 4096); size += step) {
      SCOPED_TRACE(name + " cut at " + std::to_string(size));
      // Written without an extension, so the name gives no hint of the format.
      Write("cut", whole.substr(0, size));
      // Both outcomes are allowed, since a cut may remove nothing but the end of the archive. What
      // is not allowed is a bundle that opens with a part of its files, or a refusal that does not
      // name the file.
      if (const auto bundle = Open("cut")) {
        ASSERT_TRUE(bundle->Contains("b"));
        ASSERT_EQ(bundle->Load<TextAsset>("b")->Text(), "second");
      } else {
        ASSERT_NE(Errors().back().find(Platform.Root / "cut"), std::string::npos);
      }
    }
  }
}

TEST_F(BundleTest, StopsUnpackingInsideTheFileThatExceedsTheLimit) {
  constexpr std::size_t kFileSize = 1 << 20;
  for (const std::string name : {"large.zip", "large.tgz"}) {
    SCOPED_TRACE(name);
    ArchiveWriter writer(Platform.Root / name);
    for (const char* file : {"a.txt", "b.txt"}) writer.Add(file, std::string(kFileSize, 'x'));
    writer.Finish();

    ArchiveReader fitting(Platform.Root / name);
    // The limit is exactly the sum of both files, 2,097,152 bytes, so reaching it must still be
    // allowed.
    ArchiveContent whole({.Bytes = 2 * kFileSize});
    // Each call unpacks one entry and the result tells whether there was one.
    while (whole.Unpack(fitting)) {
    }
    EXPECT_EQ(whole.Size(), 2 * kFileSize);

    ArchiveReader archive(Platform.Root / name);
    // 1,049,576 bytes: the first file takes 1,048,576 and leaves 1,000, so the limit is passed
    // early in the second.
    ArchiveContent content({.Bytes = kFileSize + 1000});
    EXPECT_TRUE(content.Unpack(archive));
    EXPECT_THROW(content.Unpack(archive), ArchiveException);
    // What can still be read from the archive is the part that was not unpacked. More than 524,288
    // bytes must be left, so the limit is checked while a file is being unpacked and not after it.
    EXPECT_GT(archive.ReadAll().size(), kFileSize / 2) << "most of the second file was never unpacked";
  }
}

TEST_F(BundleTest, LimitsTheNumberAndTheNamesOfAnArchivesEntries) {
  ArchiveWriter writer(Platform.Root / "empty.tgz");
  for (const char* file : {"a", "b", "long"}) writer.Add(file, "");
  writer.Finish();
  // The third entry breaks either limit: it is one more than 2, and its name of four letters is
  // longer than 3. The first two must pass under both.
  for (const ArchiveContent::Limits limits : {ArchiveContent::Limits{.Entries = 2}, {.NameLength = 3}}) {
    ArchiveReader archive(Platform.Root / "empty.tgz");
    ArchiveContent content(limits);
    EXPECT_TRUE(content.Unpack(archive) && content.Unpack(archive));
    EXPECT_THROW(content.Unpack(archive), ArchiveException);
  }
}

TEST_F(BundleTest, NamesThePlaceOfASlipInAnyKindOfAsset) {
  const struct {
    std::string File, Content, Failure;
  } cases[] = {
      {"a.sprite", R"({"texture": "p.png", "pivto": [0, 0]})", "unknown member pivto"},
      {"b.sprite", R"({"texture": "p.png", "pivot": 1})", "pivot: expected a list of 2 numbers, got 1"},
      {"c.spritesheet", R"({"texture": "p.png", "sprites": []})", "sprites: expected an object, got an array"},
      {"d.spritesheet", R"({"texture": "p.png", "sprites": {"gem": {"x": 1}}})", "sprites: gem: unknown member x"},
      {"e.material", "[]", "expected an object, got an array"},
      {"f.material", R"({"colors": {"_Color": []}})", "colors: _Color: expected a list of 4 numbers, got []"},
      {"g.anim", R"({"track": {}})", "unknown member track"},
      {"h.anim", R"({"events": [{"time": 0, "cal": "Hide"}]})", "events: 0: unknown member cal"},
      {"i.anim", R"({"length": -1})", "a clip cannot be shorter than nothing"},
      {"j.anim", R"({"length": 1e-30, "loops": true})", "a clip that loops needs a millisecond at least"},
      {"k.controller", R"({"states": {"Idle": {"event": []}}})", "state \"Idle\": unknown member event"},
      {"l.controller", R"({"states": {"Idle": {}}, "any": [{"to": "Idle", "if": {}}]})", "any: 0: unknown member if"},
  };
  // The picture that the cases refer to is valid, so the slip is the only fault in them.
  Write("slips/p.png", kRedPixel);
  for (const auto& each : cases) Write("slips/" + each.File, each.Content);
  const auto bundle = Open("slips/");
  for (const auto& each : cases) {
    try {
      // Asks for a Texture whatever the file holds. The error in the content has to appear before
      // the types are compared, or the load would give null instead of throwing.
      bundle->Load<Texture>(each.File);
      ADD_FAILURE() << each.File << " was taken";
    } catch (const TemplateException& failure) {
      EXPECT_EQ(failure.Message(), each.File + ": " + each.Failure);
    }
  }
}

TEST_F(BundleTest, RefusesAnEndlessChainOfReferences) {
  // All 20,000 tiles lie in one list, and loading T0 would follow the references through all of
  // them.
  const auto bundle = OpenChain(20'000);
  try {
    bundle->Load<Tile>("T0");
    ADD_FAILURE() << "it was loaded";
  } catch (const TemplateException& failure) {
    EXPECT_TRUE(failure.Message().ends_with("the chain of references is too long")) << failure.Message();
  }
  // T19990 has only nine tiles after it, and the failed load before must not have spoilt the
  // bundle for it.
  EXPECT_TRUE(bundle->Load<Tile>("T19990"));
}

// Each template holds several copies of another one, so a few small files would make millions of objects.
TEST_F(BundleTest, RefusesTemplatesThatWouldFillTheMemory) {
  const auto repeat = [](int count, const std::string& each) {
    std::string list = each;
    for (int i = 1; i < count; ++i) list += ", " + each;
    return "[" + list + "]";
  };
  const auto copyOf = [](const std::string& name) { return R"({"name": "copy", "template": ")" + name + "\"}"; };
  // Counting objects alone, T6 has 1, T5 has 1 + 12 * 1 = 13, T4 has 157, T3 has 1,885 and T2 has
  // 22,621. T1 would need twelve copies of that, 271,452 objects, which is above kMostObjects.
  for (int file = 0; file < 6; ++file) {
    Write("nested/T" + std::to_string(file) + ".json",
          R"({"children": )" + repeat(12, copyOf("T" + std::to_string(file + 1))) + "}");
  }
  Write("nested/T6.json", "{}");
  const auto bundle = Open("nested");
  EXPECT_THROW(bundle->Load<GameObject>("T0"), TemplateException);
  EXPECT_TRUE(bundle->Load<GameObject>("T3"));

  // Each template has many components before it needs the next one.
  Write("waiting/Parts.json", R"({"components": )" + repeat(250, R"({"type": "CanvasGroup"})") + "}");
  // Parts is one object with 250 components, so it counts as 251, and 410 copies of it make
  // 102,910. One Many fits the limit of 200,000 but two do not.
  Write("waiting/Many.json", R"({"children": )" + repeat(410, copyOf("Parts")) + "}");
  for (int file = 0; file < 3; ++file) {
    Write("waiting/T" + std::to_string(file) + ".json",
          R"({"children": [)" + copyOf("Many") + ", " + copyOf("T" + std::to_string(file + 1)) + "]}");
  }
  Write("waiting/T3.json", "{}");
  try {
    Open("waiting")->Load<GameObject>("T0");
    ADD_FAILURE() << "it was loaded";
  } catch (const TemplateException& failure) {
    // T0 holds its copy of Many while it waits for T1, whose own copy passes the limit. The count
    // therefore has to span the readers that are nested in each other.
    EXPECT_EQ(failure.Message(), "T0.json: /copy: T1.json: /copy: the template has too many objects");
  }
}

// Each load is shallow here, but destroying the first tile would destroy all the others, one inside the other.
TEST_F(BundleTest, RefusesALongChainThatIsLoadedFromItsEndAndAcrossBundles) {
  constexpr int kTiles = Bundle::kMaxChainLength;  // the last one's season makes the chain one too long
  // The even tiles are in the first bundle and the odd ones in the second, so each reference leads
  // into the other bundle.
  const std::shared_ptr<Bundle> bundles[] = {OpenChain(kTiles, 0, 2), OpenChain(kTiles, 1, 2)};
  // From the last tile to the first, so that the next tile is already loaded each time and no
  // single load goes deep. The length of a chain must be known from the loaded assets.
  for (int i = kTiles - 1; i > 0; --i) ASSERT_TRUE(bundles[i % 2]->Load<Tile>("T" + std::to_string(i)));
  EXPECT_THROW(bundles[0]->Load<Tile>("T0"), TemplateException);
}

TEST_F(BundleTest, LoadsAndDestroysTheLongestChainOfTheDeepestTemplates) {
  // One tile fewer than the limit, because the season at the end counts as a link too. This is the
  // longest chain that is allowed.
  const auto bundle = OpenChain(Bundle::kMaxChainLength - 1, 0, 1, 96);  // JSON is not read much deeper
  auto first = bundle->Load<GameObject>("T0");
  // The tiles all share this season, so it expires only when the last of them is gone.
  const std::weak_ptr<Season> last = bundle->Load<Season>("S");
  // Lets go of the bundle's own hold without destroying the assets, so from here on only the first
  // tile keeps the chain alive.
  bundle->Unload(false);
  EXPECT_FALSE(last.expired());
  first.reset();
  EXPECT_TRUE(last.expired());
}

TEST_F(BundleTest, UnloadsWhatNobodyHolds) {
  WriteSeasons();
  const auto bundle = Open("seasons");
  const auto logo = bundle->Load<Texture>("Logo");
  // Only weak pointers are kept here, so until the clean-up it is the bundle that holds the tile
  // and the season.
  std::weak_ptr<GameObject> tile = bundle->Load<GameObject>("Tile");
  std::weak_ptr<Season> spring = bundle->Load<Season>("Spring");
  EXPECT_FALSE(tile.expired());
  const auto unloaded = Assets::Current().UnloadUnused();
  int frames = 0;
  for (; !unloaded.IsDone(); ++frames) _engine->Step(0.1f);
  // The clean-up is spread over several frames.
  EXPECT_GT(frames, 2);
  EXPECT_TRUE(tile.expired());
  EXPECT_TRUE(spring.expired());  // only the tile referenced it
  // The test still holds the logo, so it must survive and be found again as the same object.
  EXPECT_EQ(bundle->Load<Texture>("Logo"), logo);

  // Unlike the clean-up, this destroys the asset even though it is held; the pointer stays valid
  // and reports the destruction. The next load has to make a new texture.
  Assets::Current().Unload(*logo);
  EXPECT_TRUE(logo->IsDestroyed());
  const auto again = bundle->Load<Texture>("Logo");
  EXPECT_FALSE(again->IsDestroyed());

  const auto kept = Open("seasons");
  const auto keptLogo = kept->Load<Texture>("Logo");
  // With false the loaded assets live on, but the bundle itself finds nothing any more. With true,
  // below, they are destroyed as well.
  kept->Unload(false);
  EXPECT_FALSE(keptLogo->IsDestroyed());
  EXPECT_FALSE(kept->Contains("Logo"));
  bundle->Unload(true);
  EXPECT_TRUE(again->IsDestroyed());
  EXPECT_FALSE(bundle->Load<Texture>("Logo"));
}

TEST_F(BundleTest, GrowsRecordsThatHaveNoFile) {
  // No bundle is open, so the record is generated with its defaults.
  const auto season = Assets::Current().LoadOrGrow<Season>("Configuration/Season.asset");
  EXPECT_EQ(*season->Days, 30);
  // The short name finds the record that was generated under the full path.
  EXPECT_EQ(Assets::Current().LoadOrGrow<Season>("Season"), season);
  WriteSeasons();
  const auto bundle = Open("seasons");
  // Once a bundle has the record, its content is used: 90 and not the default of 30.
  EXPECT_EQ(*Assets::Current().LoadOrGrow<Season>("Spring")->Days, 90);
}

TEST_F(BundleTest, TellsWhichBundlesNeedWhich) {
  // The list has a circle between hub and cards, and fonts has no entry of its own.
  Write("all/assets.json", R"([{"path": "AssetBundleManifest.asset", "value": {"type": "BundleManifest", "fields": {
      "bundles": [{"name": "hub", "hash": "000000000000000a000000000000000b", "dependencies": ["cards", "fonts"]},
                  {"name": "cards", "dependencies": ["art.etc2", "hub"]}, {"name": "art.etc2"}]}}}])");
  const auto manifest = Open("all")->Load<BundleManifest>("assetbundlemanifest");
  EXPECT_EQ(manifest->GetAllAssetBundlesWithVariant(), std::vector<std::string>{"art.etc2"});
  // The direct dependencies come first and then art.etc2, which cards brings in. Hub is not listed
  // as its own dependency, although cards refers back to it.
  EXPECT_EQ(manifest->GetAllDependencies("hub"), (std::vector<std::string>{"cards", "fonts", "art.etc2"}));
  // The 32 hexadecimal digits are two halves of 16, a and b, which are 10 and 11.
  EXPECT_EQ(manifest->GetAssetBundleHash("hub"), (Hash128{10, 11}));
}

TEST_F(BundleTest, BindsSpriteSheetsLate) {
  // Without a "sprite" member the name of the file, coin, is looked up in the sheet.
  Write("icons/coin.sprite", R"({"sheet": "Money"})");
  Write("icons/gem.sprite", R"({"sheet": "Money", "sprite": "gem"})");
  Write("sheets/money.png", kRedPixel);
  Write("sheets/Money.spritesheet",
        R"({"texture": "money.png", "sprites": {"coin": {}, "gem": {"area": [0, 0, 1, 0]}}})");
  std::vector<std::string> requests;
  LateSprites::UseSheet use;
  _engine->Get<LateSprites>().SheetRequested += [&](const std::string& name, const LateSprites::UseSheet& callback) {
    requests.push_back(name);
    // Keeps the callback instead of calling it, which puts the delivery off until the sheets are
    // open.
    use = callback;
  };
  const auto icons = Open("icons");
  const auto coin = icons->Load<Sprite>("coin");
  const auto gem = icons->Load<Sprite>("gem");
  EXPECT_FALSE(coin->From);
  // Both sprites were loaded in the same frame, so their common sheet is asked for once.
  EXPECT_EQ(requests, std::vector<std::string>{"Money"});

  const auto sheets = Open("sheets");
  // The delivery must fill the sprites that were handed out before; coin and gem are not loaded
  // again.
  use(sheets->Load<SpriteSheet>("Money"));
  EXPECT_EQ(coin->From, sheets->Load<Texture>("money"));
  // The unusual height of 0 shows that the area comes from the sheet and not from the size of the
  // picture.
  EXPECT_EQ(gem->Area, Rectangle(0, 0, 1, 0));
}

}  // namespace

template class KnownComponent<Tile>;
template class KnownData<Season>;

}  // namespace qs
