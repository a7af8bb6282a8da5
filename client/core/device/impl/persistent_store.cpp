#include "client/core/device/impl/persistent_store.h"

#include <cmath>
#include <exception>
#include <limits>
#include <utility>
#include <vector>

#include "base/exception.h"
#include "base/json.h"
#include "base/text.h"
#include "client/core/device/keychain_manager.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/device/hashes.h"
#include "engine/device/preferences.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::device {
namespace {

constexpr const char* kVersion = "1.0";

IPreferences& Preferences() { return qs::Platform::Get<IPreferences>(); }

// JSON conversion of the stored values. A real that is not finite is written as null.
Json ToJson(const std::optional<std::string>& text) { return text ? Json(*text) : Json(); }
template <class T>
Json ToJson(T number) {
  return Json(number);
}

void FromJson(const Json& value, std::optional<std::string>& text) {
  if (!value.IsNull()) text = value.As<std::string>();
}
void FromJson(const Json& value, std::int64_t& number) { number = value.As<std::int64_t>(); }
void FromJson(const Json& value, double& number) {
  number = value.IsNull() ? std::numeric_limits<double>::quiet_NaN() : value.As<double>();
}

template <class Value>
std::string WriteSection(const IPersistentStore::Section<Value>& section) {
  std::vector<std::string> entries;
  for (const auto& [key, value] : section) {
    entries.push_back(R"({"Key": )" + Json(key).ToString() + R"(, "Value": )" + ToJson(value).ToString() + "}");
  }
  return "[" + Join(entries, ", ") + "]";
}

template <class Value>
void ReadSection(const Json& entries, IPersistentStore::Section<Value>& section) {
  if (!entries.IsArray()) throw JsonException("A section of the store is missing.");
  for (const Json& entry : entries.Items()) {
    Value value{};
    FromJson(entry["Value"], value);
    const auto key = entry["Key"].As<std::string>();
    if (!section.emplace(key, std::move(value)).second) throw JsonException("The store has " + key + " twice.");
  }
}

}  // namespace

std::shared_ptr<PersistentStore> PersistentStore::Create(const std::string& name, const StoreProtection& protection) {
  const auto makeEmpty = [&] {
    return std::make_shared<PersistentStore>(name.empty() ? kDefaultName : name, protection);
  };
  auto store = makeEmpty();
  const std::string stored = store->FindStored();
  try {
    if (!stored.empty()) {
      if (!store->Read(Json::Parse(store->Decode(stored)))) store->PutAside(stored);
      return store;
    }
  } catch (const Exception&) {
    WriteToEngineLog(LogKind::Error, FullTextOf(std::current_exception()));
    store = makeEmpty();
    store->PutAside(stored);
  }
  store->Commit();
  return store;
}

bool PersistentStore::IsPresent() { return !Preferences().GetText(kDefaultName).empty(); }

PersistentStore::PersistentStore(std::string name, StoreProtection protection)
    : _name(std::move(name)), _protection(std::move(protection)) {
  if (_protection.Keychain && _name.empty()) throw ArgumentException("name is not provided");
}

void PersistentStore::Commit() {
  Put(_name, Encode(Write()));
  Preferences().Save();
}

std::string PersistentStore::Write() const {
  return R"({"Version": ")" + std::string(kVersion) + R"(", "Data": {"Strings": )" + WriteSection(Strings) +
         R"(, "Numbers": )" + WriteSection(Numbers) + R"(, "Reals": )" + WriteSection(Reals) + "}}";
}

bool PersistentStore::Read(const Json& document) {
  if (document["Version"] != Json(kVersion)) return false;
  const Json& data = document["Data"];
  ReadSection(data["Strings"], Strings);
  ReadSection(data["Numbers"], Numbers);
  ReadSection(data["Reals"], Reals);
  return true;
}

std::string PersistentStore::Encode(const std::string& document) const {
  if (_protection.Key.empty()) return document;
  return ToBase64(EncryptAes(document, Sha256(_protection.Key), _protection.Iv));
}

std::string PersistentStore::Decode(const std::string& stored) const {
  if (_protection.Key.empty()) return stored;
  return DecryptAes(FromBase64(stored), Sha256(_protection.Key), _protection.Iv);
}

std::string PersistentStore::FindStored() const {
  std::string stored;
  if (_protection.Keychain) stored = _protection.Keychain->GetStringWithKey(_name);
  return stored.empty() ? Preferences().GetText(_name) : stored;
}

void PersistentStore::Put(const std::string& key, const std::string& text) const {
  if (!_protection.Keychain) return Preferences().SetText(key, text);
  _protection.Keychain->ResetKeychain(key);
  _protection.Keychain->InsertStringWithKey(text, key);
}

// Backs up unreadable text, which the next commit would overwrite. The save that overwrites the text also persists the
// backup.
void PersistentStore::PutAside(const std::string& stored) const { Put(_name + ".unread", stored); }

}  // namespace qs::device
