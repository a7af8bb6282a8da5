#include "engine/assets/bundle.h"

#include <algorithm>
#include <set>
#include <utility>

#include "base/text.h"
#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_kind.h"
#include "engine/assets/asset_list.h"
#include "engine/assets/assets.h"
#include "engine/assets/bundle_content.h"
#include "engine/files/path.h"
#include "engine/graphics/sprite.h"
#include "engine/waits.h"

namespace qs {
namespace {

constexpr std::size_t kWorkInAFrame = 32 << 10;  // of LoadReferences, in bytes that are read or become assets

std::string WithoutExtension(const std::string& path) {
  const auto dot = path.rfind('.');
  return dot == std::string::npos || path.find('/', dot) != std::string::npos ? path : path.substr(0, dot);
}

// Resolves an asset's references in its own bundle first.
class NearestFirst : public IAssetFinder {
 public:
  explicit NearestFirst(Bundle& own) : _own(own) {}
  std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) override {
    auto found = _own.Load(name, type);
    return found ? found : Assets::Current().FindAsset(name, type);
  }

 private:
  Bundle& _own;
};

// Measures the chain of references that starts at an asset, while that asset is being made. Assets that were loaded
// earlier count with their own chains: otherwise a chain loaded from its end could grow without limit.
class ReferenceChain {
 public:
  ReferenceChain() : _outer(_innermost), _nesting(_outer ? _outer->_nesting + 1 : 1) {
    Check(_nesting);
    _innermost = this;
  }
  ~ReferenceChain() { _innermost = _outer; }
  ReferenceChain(const ReferenceChain&) = delete;
  ReferenceChain& operator=(const ReferenceChain&) = delete;

  // The asset being made, if any, refers to one whose chain has this length.
  static void AddReference(int length) {
    if (!_innermost) return;
    Check(length + 1);
    _innermost->_length = std::max(_innermost->_length, length + 1);
  }

  int Length() const { return _length; }

 private:
  static void Check(int length) {
    if (length > Bundle::kMaxChainLength) throw TemplateException("the chain of references is too long");
  }

  static inline thread_local ReferenceChain* _innermost = nullptr;
  ReferenceChain* const _outer;
  const int _nesting;
  int _length = 1;
};

}  // namespace

struct Bundle::Slot {
  AssetEntry Entry;
  std::string LowerPath;
  std::shared_ptr<Object> Loaded;
  std::weak_ptr<Sprite> Whole;  // the sprite made when a texture is requested as one
  bool IsLoading = false;
  int Objects = 0;      // of the loaded template
  int ChainLength = 1;  // of the longest chain of references that starts at the loaded asset
  Json Parsed;          // the file's content, between LoadReferences and Load

  bool CanBeLoadedAgain() const { return Entry.Kind != nullptr; }

  std::shared_ptr<Object> As(const AssetType& type, const std::shared_ptr<Object>& asset) {
    if (type.Fits(asset)) return asset;
    const auto texture = std::dynamic_pointer_cast<Texture>(asset);
    if (!texture || type.Key != TypeKey::Of<Sprite>()) return nullptr;
    auto whole = Whole.lock();
    if (!whole || whole->From != texture) Whole = whole = Sprite::Of(texture);  // the texture may have been reloaded
    return whole;
  }
};

Bundle::Bundle(std::string path, std::unique_ptr<BundleContent> content)
    : _path(std::move(path)), _content(std::move(content)) {
  if (!_content) return;
  for (AssetEntry& entry : ListAssets(*_content)) {
    const std::string lower = ToLower(entry.Path);
    AddSlot(std::make_shared<Slot>(Slot{std::move(entry), lower}));
  }
}

Bundle::~Bundle() = default;

void Bundle::AddSlot(std::shared_ptr<Slot> slot) {
  const std::string& path = slot->LowerPath;
  const std::string file = FileNameOf(path);
  // A match on the full path takes priority over matches on the file name only.
  auto& samePath = _byName[path];
  samePath.insert(samePath.begin(), slot);
  for (const std::string& name : std::set{file, WithoutExtension(path), WithoutExtension(file)}) {
    if (name != path) _byName[name].push_back(slot);
  }
  _slots.push_back(std::move(slot));
}

std::vector<std::string> Bundle::AssetPaths() const {
  std::vector<std::string> paths;
  for (const auto& each : _slots) paths.push_back(each->LowerPath);
  return paths;
}

bool Bundle::Contains(std::string_view name) const { return _byName.contains(ToLower(name)); }

std::shared_ptr<Object> Bundle::Load(std::string_view name, const AssetType& type) {
  const auto found = _byName.find(ToLower(name));
  if (found == _byName.end()) return nullptr;
  for (const auto& slot : std::vector(found->second)) {  // a copy: loading may change the bundle
    if (auto asset = slot->As(type, Get(*slot))) {
      ReferenceChain::AddReference(slot->ChainLength);
      return asset;
    }
  }
  return nullptr;
}

std::shared_ptr<Object> Bundle::Get(Slot& slot) {
  if (slot.Loaded) return slot.Loaded;
  if (std::exchange(slot.IsLoading, true)) throw TemplateException(slot.Entry.File + " refers back to itself");
  const auto loading = std::unique_ptr<bool, void (*)(bool*)>(&slot.IsLoading, [](bool* flag) { *flag = false; });
  try {
    ReferenceChain chain;
    slot.Loaded = Make(slot);
    slot.ChainLength = chain.Length();
    if (const auto* root = dynamic_cast<GameObject*>(slot.Loaded.get())) _objects += slot.Objects = CountObjects(*root);
    if (_objects > kMostObjects) {
      Forget(slot);
      throw TemplateException("the bundle has too many objects");
    }
  } catch (const Exception& failure) {
    throw TemplateException(slot.Entry.File + ": " + failure.Message());
  }
  return slot.Loaded;
}

void Bundle::Forget(Slot& slot) {
  slot.Loaded.reset();
  _objects -= std::exchange(slot.Objects, 0);
}

std::shared_ptr<Object> Bundle::Make(Slot& slot) {
  const AssetEntry& entry = slot.Entry;
  if (!entry.Kind) throw TemplateException("no asset type reads such a file");
  NearestFirst others(*this);
  const Json parsed = std::exchange(slot.Parsed, Json());
  const Json& value = parsed.IsNull() ? entry.Value : parsed;
  return entry.Kind->Make({.Name = WithoutExtension(FileNameOf(entry.Path)),
                           .Content = value.IsNull() ? _content->Read(entry.File) : "",
                           .Value = value,
                           .Others = others});
}

// Walks through everything to which an asset refers, and loads each after what it needs itself.
class Bundle::References {
 public:
  References(Bundle& own, const std::string& name) : _own(own) { Enter(name); }

  // Reads one file or loads one asset. Returns false when only the first asset itself is left to load.
  bool Advance() {
    if (_path.empty()) return false;
    if (auto& texts = _path.back().Texts; !texts.empty()) {
      const std::string text = std::move(texts.back());
      texts.pop_back();
      Enter(text);
      return true;
    }
    const Step step = std::move(_path.back());
    _path.pop_back();
    if (_path.empty()) return false;
    _work += step.Size;
    try {
      step.Owner->Get(*step.Asset);
    } catch (const Exception&) {
      // Whoever refers to the asset is told.
    }
    return true;
  }

  // The size of the files that were read, and again of those that became assets.
  std::size_t Work() const { return _work; }

 private:
  struct Step {
    Bundle* Owner;
    std::shared_ptr<Slot> Asset;
    std::size_t Size;
    std::vector<std::string> Texts;  // some of them name other assets
  };

  void Enter(const std::string& name) {
    const std::string lower = ToLower(name);
    for (Bundle* bundle : {&_own, &Assets::Current().BuiltIn()}) {
      const auto found = bundle->_byName.find(lower);
      if (found == bundle->_byName.end()) continue;
      const std::shared_ptr<Slot> slot = found->second.front();
      if (!slot->Loaded && IsCostly(slot->Entry) && _seen.insert(slot.get()).second) Read(*bundle, slot);
      return;
    }
  }

  static bool IsCostly(const AssetEntry& entry) {
    return entry.Kind && entry.Value.IsNull() && (entry.Kind->Name == "template" || entry.Kind->Name == "record");
  }

  void Read(Bundle& owner, const std::shared_ptr<Slot>& slot) {
    try {
      const std::string content = owner._content->Read(slot->Entry.File);
      _work += content.size();
      slot->Parsed = Json::Parse(content);
      _path.push_back({&owner, slot, content.size(), {}});
    } catch (const Exception&) {
      return;  // whoever loads the asset is told
    }
    ListTexts(slot->Parsed, _path.back().Texts);
  }

  static void ListTexts(const Json& json, std::vector<std::string>& texts) {
    if (json.IsText()) texts.push_back(json.As<std::string>());
    for (const Json& each : json.Items()) ListTexts(each, texts);
    for (const auto& [name, each] : json.Members()) {
      if (name != "name" && name != "type") ListTexts(each, texts);
    }
  }

  Bundle& _own;
  std::vector<Step> _path;  // from the first asset to the one whose references are being loaded
  std::set<const Slot*> _seen;
  std::size_t _work = 0;
};

Task<> Bundle::LoadReferences(std::string name, CancellationToken token) {
  References references(*this, name);
  for (std::size_t enough = kWorkInAFrame; references.Advance();) {
    if (references.Work() < enough) continue;
    enough = references.Work() + kWorkInAFrame;
    co_await NextFrame(token);
    if (_isUnloaded) co_return;
  }
}

Task<std::shared_ptr<Object>> Bundle::LoadAsync(std::string name, AssetType type, Progress progress,
                                                CancellationToken token) {
  co_await NextFrame(token);
  co_await LoadReferences(name, token);
  auto asset = Load(name, type);
  if (progress) progress(1);
  co_return asset;
}

void Bundle::Add(std::string path, std::shared_ptr<Object> asset) {
  const std::string lower = ToLower(path);
  AddSlot(std::make_shared<Slot>(Slot{{.Path = path, .File = path}, lower, std::move(asset)}));
}

void Bundle::Unload(bool withObjects) {
  const auto slots = std::exchange(_slots, {});
  _byName.clear();
  _content.reset();
  _isUnloaded = true;
  for (const auto& each : slots) {
    if (withObjects && each->Loaded) DestroyAsset(*each->Loaded);
  }
}

bool Bundle::Drop(const Object& asset) {
  const auto found =
      std::find_if(_slots.begin(), _slots.end(), [&](const auto& each) { return each->Loaded.get() == &asset; });
  if (found == _slots.end()) return false;
  Forget(**found);
  return true;
}

bool Bundle::DropUnused() {
  bool anyDropped = false;
  for (const auto& each : _slots) {
    if (each->Loaded.use_count() != 1 || !each->CanBeLoadedAgain()) continue;
    Forget(*each);
    anyDropped = true;
  }
  return anyDropped;
}

}  // namespace qs
