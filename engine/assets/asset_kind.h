#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"
#include "base/object.h"

namespace qs {

class IAssetFinder;

// What an asset is made from.
struct AssetSource {
  std::string Name;     // the file name, without folder and extension
  std::string Content;  // the file's bytes
  Json Value;           // the inline value from the asset list, if there is no file
  IAssetFinder& Others;

  // Returns the inline value, or else parses the file as JSON.
  Json ReadJson() const { return Value.IsNull() ? Json::Parse(Content) : Value; }
};

// How files of one kind become assets. Each kind registers itself:
//   const bool kIsKnown = AssetKind::Register({"text", {".txt", ".csv"}, [](const AssetSource& source) {...}});
struct AssetKind {
  std::string Name;                     // the "type" in asset lists
  std::vector<std::string> Extensions;  // files with these are of this kind unless their list says otherwise
  // Throws for broken content.
  std::function<std::shared_ptr<Object>(const AssetSource&)> Make;

  static bool Register(AssetKind kind);
  static const AssetKind* Find(std::string_view name);
  static const AssetKind* ForFile(std::string_view path);
};

}  // namespace qs
