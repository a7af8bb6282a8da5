/*
 * Checks how bundle sources are registered, classified and looked up, from conflicting
 * registrations to asset locations. The repository tests add several sources of one name and
 * follow which stays current and which waits as a pending conflict. The others cover local URLs,
 * variant tags in bundle names, and the two ways of turning a location into an asset key. Most
 * need no stage and build their object directly; the variant tests take theirs from the installed
 * library.
 */
#include "client/core/assets/bundles/impl/asset_source_repository.h"
#include "client/core/assets/bundles/impl/bundle_variants.h"
#include "client/core/assets/bundles/test/library_test.h"
#include "engine/assets/bundle_content.h"

namespace qs::assets {
namespace {

// Sources made here differ only in URL and, if given, name. Two of them with one name and
// different URLs therefore conflict.
AssetSourcePtr SourceAt(const std::string& url, const std::string& name = "lobby") {
  return std::make_shared<AssetSource>(name, url, "group", Hash128{1, 2}, 7, Names{"a", "b"});
}

TEST(AssetSourceRepositoryTest, RaisesAConflictOnlyForDifferentContent) {
  const struct {
    const char* Difference;
    AssetSource Source;
    bool Clashes;
  } cases[] = {
      {"none", {"lobby", "url", "group", {1, 2}, 7, {"a", "b"}}, false},
      {"group", {"lobby", "url", "other", {1, 2}, 7, {"a", "b"}}, false},
      {"URL", {"lobby", "URL", "group", {1, 2}, 7, {"a", "b"}}, true},
      {"hash", {"lobby", "url", "group", {1, 3}, 7, {"a", "b"}}, true},
      {"CRC", {"lobby", "url", "group", {1, 2}, 8, {"a", "b"}}, true},
      {"order", {"lobby", "url", "group", {1, 2}, 7, {"b", "a"}}, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Difference);
    AssetSourceRepository sources;
    const AssetSourcePtr first = SourceAt("url");
    const AssetSourcePtr second = std::make_shared<AssetSource>(each.Source);
    // Both arrive in one call, so the second is compared with the first just added.
    sources.AddSources({first, second});
    // The pointers are compared, which shows which object is kept. Another group alone lets the
    // second replace the first silently, while a clash keeps the first and leaves one conflict
    // pending.
    EXPECT_EQ(sources.GetAllSources(), AssetSources{each.Clashes ? first : second});
    EXPECT_EQ(sources.PendingConflicts().size(), each.Clashes ? 1u : 0u);
  }
}

TEST(AssetSourceRepositoryTest, OffersAConflictUntilAListenerHandlesIt) {
  AssetSourceRepository sources;
  Names calls;
  // Held in a variable because the removal below needs the same listener again.
  const IAssetSourceConflictHandler::Listener postpone = [&](const auto& conflict) {
    calls.push_back("postpone");
    conflict->Postpone();
  };
  // This listener neither accepts nor postpones, so the offer moves on to the next. Postponing
  // ends the round, which is why "accept" is missing from the calls.
  sources.AddConflictListener([&](const auto&) { calls.push_back("ignore"); });
  sources.AddConflictListener(postpone);
  sources.AddConflictListener([&](const auto& conflict) {
    calls.push_back("accept");
    conflict->AcceptNew();
  });

  sources.AddSources({SourceAt("one"), SourceAt("two")});
  EXPECT_EQ(calls, (Names{"ignore", "postpone"}));
  EXPECT_EQ(sources.TryGetSource("lobby")->Url(), "one");

  sources.RemoveConflictListener(postpone);
  // Now the accepting listener is reached and "three" replaces "one". Only the new conflict is
  // offered; the postponed one about "two" stays pending.
  sources.AddSources({SourceAt("three")});
  EXPECT_EQ(sources.TryGetSource("lobby")->Url(), "three");
  ASSERT_EQ(sources.PendingConflicts().size(), 1u);
  EXPECT_EQ(sources.PendingConflicts()[0]->NewSource()->Url(), "two");
}

TEST(AssetSourceRepositoryTest, DecidesAPendingConflictOnce) {
  const auto sources = Make<AssetSourceRepository>();
  // The first source becomes current, and the other three wait as conflicts in the order "two",
  // "three", "four".
  sources->AddSources({SourceAt("one"), SourceAt("two"), SourceAt("three"), SourceAt("four")});
  const auto rejected = sources->PendingConflicts()[0];
  rejected->RejectNew();
  // The rejection is final, so accepting afterwards changes nothing and "one" stays.
  rejected->AcceptNew();
  EXPECT_EQ(sources->TryGetSource("lobby")->Url(), "one");

  // "two" has left the list, so index 0 is now "three". The test holds just a reference, so the
  // conflict must survive while AcceptNew takes it off the repository's list.
  IAssetSourceConflict& ownedByRepository = *sources->PendingConflicts()[0];
  ownedByRepository.AcceptNew();
  EXPECT_EQ(sources->TryGetSource("lobby")->Url(), "three");

  const auto last = sources->PendingConflicts().at(0);
  sources->Dispose();
  // A conflict may outlive its repository's disposal, and accepting it then must not bring a
  // source back.
  last->AcceptNew();
  EXPECT_TRUE(sources->GetAllSources().empty());
}

TEST(AssetSourceRepositoryTest, FindsByKindAndRemovesByName) {
  AssetSourceRepository sources;
  sources.AddSources({SourceAt("url"), std::make_shared<ResourcesSource>()});
  // The name exists but belongs to a plain AssetSource, so the lookup for a BundleSource finds
  // nothing.
  EXPECT_FALSE(sources.TryGetSource<BundleSource>("lobby"));
  EXPECT_TRUE(sources.TryGetSource<BundleSource>("res")->IsLocal());
  // Removal goes by name alone, so a source with another URL still removes "lobby". The unknown
  // name below is skipped without an error.
  sources.RemoveSources(AssetSources{SourceAt("another url")});
  EXPECT_FALSE(sources.TryGetSource("lobby"));
  sources.RemoveSources(Names{"unknown", "res"});
  EXPECT_TRUE(sources.GetAllSources().empty());
}

TEST(BundleSourceTest, IsLocalInThePackageAndWithoutAScheme) {
  const std::pair<const char*, bool> cases[] = {
      {"jar:file:///app.zip!/a", true}, {"/data/a.assetbundle", true},   {"bundles/a:b", true}, {"a", true},
      {"https://cdn.example/a", false}, {"HTTP://cdn.example/a", false}, {"file:///a", false},
  };
  for (const auto& [url, isLocal] : cases)
    EXPECT_EQ(BundleSource("a", {"a"}, url, "", {}, 0).IsLocal(), isLocal) << url;
}

TEST(BundleSourceTest, CutsOnlyTheLastTagOffAName) {
  EXPECT_EQ(AssetManagementUtils::GetBundleInvariantName("lobby").Text, "lobby");
  EXPECT_EQ(AssetManagementUtils::GetBundleInvariantName("lobby.etc2").Text, "lobby");
  EXPECT_EQ(AssetManagementUtils::GetBundleInvariantName("a.b.c").Text, "a.b");
}

class BundleVariantsTest : public LibraryTest {};

TEST_F(BundleVariantsTest, ResolvesToTheOnlySupportedVariant) {
  auto& variants = Get<BundleVariantRepository>();
  const auto& resolver = Get<BundleVariantResolver>();
  AddRemote("lobby.Etc2");
  AddRemote("lobby.astc");
  // No variant is active yet, so the plain name comes back unchanged.
  EXPECT_EQ(resolver.ResolveBundle("lobby"), "lobby");

  variants.SetActiveVariants({"ETC2"});
  // Tags match in any case, but the result keeps the spelling under which the source was added.
  EXPECT_EQ(resolver.ResolveBundle("lobby"), "lobby.Etc2");
  EXPECT_EQ(resolver.ResolveBundle("unknown"), "unknown");
  // The last tag decides: "a.astc.etc2" ends in the active one, "a.etc2.astc" does not. In ".astc"
  // nothing precedes the dot, so it does not count as a tag.
  EXPECT_TRUE(variants.IsBundleSupported("a.astc.etc2"));
  EXPECT_FALSE(variants.IsBundleSupported("a.etc2.astc"));
  EXPECT_TRUE(variants.IsBundleSupported(".astc"));

  variants.SetActiveVariants({"etc2", "astc"});
  // Both lobby variants are supported now, and the resolver throws instead of picking one.
  EXPECT_THROW(resolver.ResolveBundle("lobby"), InvalidOperationException);
}

TEST(AssetLocationParserTest, SplitsAfterTheBundleName) {
  // The first slash ends the bundle name, and the key lists the asset before the bundle. "a//b"
  // therefore gives asset "/b" in "a", while a location without a slash or without an asset gives
  // no key.
  const std::pair<const char*, std::optional<AssetKey>> cases[] = {
      {"ui/icons/star", AssetKey{"icons/star", "ui"}}, {"a//b", AssetKey{"/b", "a"}}, {"a", {}}, {"a/", {}}, {"/", {}}};
  for (const auto& [location, key] : cases) {
    EXPECT_EQ(AssetLocationParser().ParseAssetLocation(location), key) << location;
  }
}

TEST(QsAssetLocationRepositoryTest, PrefersThePathThenTheNameThenTheFirstBundle) {
  Bundle first("first");
  Bundle second("second");
  for (const char* path : {"Assets/Shared.png", "One/Logo.png", "One/Icon.png"}) first.Add(path, Make<TextAsset>());
  for (const char* path : {"Assets/Shared.png", "Two/Logo.png", "Icon.v2.png"}) second.Add(path, Make<TextAsset>());
  QsAssetLocationRepository locations;
  // A null bundle is accepted and adds no locations.
  locations.AddAssetLocations(nullptr, "none");
  locations.AddAssetLocations(&first, "first");
  locations.AddAssetLocations(&second, "second");

  // "TWO/Logo.png" matches a path in any case. "elsewhere/logo.jpg" matches none, so its name
  // without folder and extension is looked up and the first bundle wins. "Icon.v2" must be tried
  // whole, since cutting ".v2" would find the first bundle's icon. An unknown name serves as both
  // asset and bundle.
  const std::pair<const char*, AssetKey> cases[] = {
      {"TWO/Logo.png", {"logo", "second"}},       {"Logo", {"logo", "first"}},
      {"elsewhere/logo.jpg", {"logo", "first"}},  {"Icon.v2", {"icon.v2", "second"}},
      {"assets/shared.png", {"shared", "first"}}, {"Views/Unknown.json", {"unknown", "unknown"}},
  };
  for (const auto& [location, key] : cases) EXPECT_EQ(locations.ParseAssetLocation(location), key) << location;
  EXPECT_EQ(locations.GetAssetLocation("second", "LOGO"), "two/logo.png");
  // The second bundle has no "icon", only "icon.v2", so the path comes from the first bundle.
  EXPECT_EQ(locations.GetAssetLocation("second", "icon"), "one/icon.png");
  EXPECT_EQ(locations.GetAssetLocation("second", "unknown"), std::nullopt);

  locations.RemoveAssetLocations("first");
  EXPECT_EQ(locations.ParseAssetLocation("logo")->BundleName, "second");
  // The shared path belonged to the removed bundle. Adding the second again gives it that path.
  locations.AddAssetLocations(&second, "second");
  EXPECT_EQ(locations.ParseAssetLocation("assets/shared.png")->BundleName, "second");
}

}  // namespace
}  // namespace qs::assets
