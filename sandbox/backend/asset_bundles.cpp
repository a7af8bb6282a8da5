/*
 * Makes bundles and single files downloadable and lists the lobby components in the init answer.
 * Offer and OfferComponentFile both record their component in _componentFiles and hand the
 * function that makes the content to Downloads. Components reads that map at each init request, so
 * what is offered later shows up in later answers.
 */
#include "sandbox/backend/asset_bundles.h"

#include <algorithm>

#include "base/format.h"
#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"

namespace qs::sandbox {
namespace {

const FeatureOf<AssetBundles> kAssetBundles;

// The client never asks again for a URL that it has cached. Like a real release, changed content gets a new base path.
std::int64_t ContentRelease() {
  DateTime newest;
  for (const char* folder : {"sandbox/backend", "sandbox/content"}) {
    for (const FileInfo& file : LocalFiles().ListFiles(folder, "*", IFiles::Depth::Recursive)) {
      newest = std::max(newest, file.LastWrite);
    }
  }
  return newest.ToUnixSeconds();
}

std::string CdnRoot() {
  // Computed once per run, so the instances of both accounts use the same paths, and a file edited
  // meanwhile does not move them.
  static const std::int64_t release = ContentRelease();
  return Format("cdn/{0}", release);
}

JsonObject ComponentFileJson(const std::string& file) {
  // "Resources/main_de.txt" gives the name "Resources/main_de" and the type "txt". Without a dot,
  // the whole text is the name and the type is empty.
  const std::size_t dot = file.rfind('.');
  return {{"name", file.substr(0, dot)}, {"type", dot == std::string::npos ? "" : file.substr(dot + 1)}};
}

}  // namespace

AssetBundles::AssetBundles(Backend& backend) : Feature(backend), _cdnRoot(CdnRoot()) {
  // operator[] alone creates the entry, so each remote group is listed as a component even if it
  // has no files.
  for (const char* group : assets::AssetGroups::Remote) _componentFiles[group];
  const LocalFiles disk;
  for (const std::string& groupFolder : disk.ListFolders("sandbox/backend/bundles")) {
    for (const std::string& folder : disk.ListFolders(groupFolder)) {
      const std::string group = FileNameOf(groupFolder);
      const std::string bundle = FileNameOf(folder);
      // Captured by copy, because the function outlives the loop's variables.
      Offer(group, bundle, [=] { return PackFolder("backend/bundles/" + group + '/' + bundle); });
    }
  }
  backend.AddTo("/init", [this](const Request&) { return JsonObject{{"lobby_components_json", Components()}}; });
}

void AssetBundles::Offer(const std::string& group, const std::string& bundle,
                         const std::function<std::string()>& pack) {
  _componentFiles[group];
  for (const std::string& path : PathsOf(group, bundle)) _downloads.Offer(path, pack);
}

// The group stays listed as a component; only the downloads are withdrawn.
void AssetBundles::Withdraw(const std::string& group, const std::string& bundle) {
  for (const std::string& path : PathsOf(group, bundle)) _downloads.Withdraw(path);
}

void AssetBundles::OfferComponentFile(const std::string& component, const std::string& file,
                                      std::function<std::string()> generate) {
  auto& files = _componentFiles[component];
  // Offering a file again must not list it twice.
  if (std::ranges::find(files, file) == files.end()) files.push_back(file);
  _downloads.Offer(_cdnRoot + '/' + file, std::move(generate));
}

int AssetBundles::Requests(const std::string& group, const std::string& bundle) const {
  int sum = 0;
  for (const std::string& path : PathsOf(group, bundle)) sum += _downloads.Requests(path);
  return sum;
}

std::vector<std::string> AssetBundles::PathsOf(const std::string& group, const std::string& bundle) const {
  std::vector<std::string> paths;
  for (const std::string& root : {_cdnRoot, std::string(kStorageRoot)}) {
    // For the group gametiles and the bundle moon_mine, this gives gametiles/Android/moon_mine and
    // gametiles/Android/ETC2/moon_mine below each of the two roots, so four paths.
    for (const char* variant : {"", "ETC2/"}) paths.push_back(root + '/' + group + "/Android/" + variant + bundle);
  }
  return paths;
}

JsonArray AssetBundles::Components() const {
  JsonArray components;
  for (const auto& [name, files] : _componentFiles) {
    JsonArray listed;
    for (const std::string& file : files) listed.push_back(ComponentFileJson(file));
    // The root_path is the same for every component, so two components that offer the same file
    // name share one download.
    const JsonObject asset{{"root_path", _downloads.Url(_cdnRoot)}, {"asset_files", listed}};
    components.push_back(JsonObject{{"component_name", name}, {"component_asset", asset}});
  }
  return components;
}

}  // namespace qs::sandbox
