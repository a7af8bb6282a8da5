/*
 * Lists what a bundle contains without loading any of it, from the asset list if there is one and
 * otherwise from the file names. Each entry gets its kind here, and the Bundle constructor makes a
 * slot from it.
 */
#include "engine/assets/asset_list.h"

#include "engine/assets/asset_kind.h"
#include "engine/assets/bundle_content.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

AssetEntry ReadEntry(const Json& item) {
  const bool isPath = item.IsText();
  for (const auto& [name, value] : item.Members()) {
    if (name != "path" && name != "file" && name != "type" && name != "value") {
      throw TemplateException("unknown member " + name);
    }
  }
  AssetEntry entry;
  entry.Path = isPath ? item.As<std::string>() : item["path"].Or("");
  // A plain text such as "icons/coin.png" serves as both path and file.
  entry.File = item["file"].Or(entry.Path);
  entry.Value = item["value"];
  if (entry.Path.empty()) throw TemplateException("an asset needs a path");

  const std::string kind = item["type"].Or("");
  // The extension is taken from the path, not from the file. An unknown extension leaves the kind
  // null, which fails only when the asset is loaded, whereas an unknown "type" rejects the whole
  // list.
  entry.Kind = kind.empty() ? AssetKind::ForFile(entry.Path) : AssetKind::Find(kind);
  if (!entry.Kind && !kind.empty()) throw TemplateException(entry.Path + ": there is no asset type " + kind);
  return entry;
}

}  // namespace

std::vector<AssetEntry> ListAssets(const BundleContent& content) {
  std::vector<AssetEntry> entries;
  if (!content.Has(kAssetList)) {
    for (const std::string& name : content.Names()) entries.push_back({name, name, {}, AssetKind::ForFile(name)});
    return entries;
  }
  try {
    ReadElements(Json::Parse(content.Read(kAssetList)), [&](const Json& item) { entries.push_back(ReadEntry(item)); });
  } catch (const Exception& failure) {
    throw TemplateException(std::string(kAssetList) + ": " + failure.Message());
  }
  return entries;
}

}  // namespace qs
