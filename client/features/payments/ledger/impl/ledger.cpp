#include "client/features/payments/ledger/impl/ledger.h"

#include <algorithm>
#include <utility>

#include "base/exception.h"
#include "base/json.h"
#include "base/log/log.h"
#include "client/core/device/file_manager.h"

namespace qs::payments {
namespace {

using Id = std::optional<std::string>;
using Entries = std::vector<LedgerEntry>;

Json WriteId(const Id& id) { return id ? Json(*id) : Json(); }

Id ReadId(const Json& entry, const char* name) {
  return entry[name].IsNull() ? std::nullopt : Id(entry[name].As<std::string>());
}

// The member may be null, but not absent.
const Json& Required(const Json& object, const char* name) {
  if (!object.Members().contains(name)) throw JsonException(std::string("Missing ") + name);
  return object[name];
}

LedgerEntry ReadEntry(const Json& entry) {
  for (const char* name : {"product_id", "store_product_id", "transaction_id"}) Required(entry, name);
  const Json& updatedAt = entry["updated_at"];
  return {
      .ProductId = ReadId(entry, "product_id"),
      .StoreProductId = ReadId(entry, "store_product_id"),
      .TransactionId = ReadId(entry, "transaction_id"),
      .IntentId = ReadId(entry, "intent_id"),
      .OfferId = ReadId(entry, "offer_id"),
      .CatalogId = ReadId(entry, "catalog_id"),
      .GameAccountId = ReadId(entry, "game_account_id"),
      .IsUnreported = entry["is_unreported"].Or(false),
      .HasFailed = entry["has_failed"].Or(false),
      .IsCancelled = entry["is_cancelled"].Or(false),
      .UpdatedAt = updatedAt.IsNull() ? DateTime::UtcNow() : DateTime(updatedAt.As<std::int64_t>(), DateTimeKind::Utc)};
}

Json WriteEntry(const LedgerEntry& entry) {
  const std::int64_t ticks = entry.UpdatedAt.Ticks();
  JsonObject written{{"product_id", WriteId(entry.ProductId)},
                     {"store_product_id", WriteId(entry.StoreProductId)},
                     {"transaction_id", WriteId(entry.TransactionId)},
                     {"intent_id", WriteId(entry.IntentId)},
                     {"offer_id", WriteId(entry.OfferId)},
                     {"catalog_id", WriteId(entry.CatalogId)},
                     {"updated_at", ticks - ticks % TimeSpan::kTicksPerSecond}};
  if (entry.GameAccountId) written["game_account_id"] = *entry.GameAccountId;
  if (entry.IsUnreported) written["is_unreported"] = true;
  if (entry.HasFailed) written["has_failed"] = true;
  if (entry.IsCancelled) written["is_cancelled"] = true;
  return written;
}

bool IsOf(const LedgerEntry& entry, const Id& gameAccountId) {
  return !entry.GameAccountId || entry.GameAccountId == gameAccountId;
}

// The store can correct a failure days later, and the player must then get the offer that he has paid for. But what he
// has cancelled or another account has tried counts only for so long. Later, he has bought it on another device, for
// example.
const TimeSpan kCorrectionTime = TimeSpan::FromMinutes(60);

// Whether what the store reports to this account can no longer be this purchase. The clock may have been set back
// since.
bool IsOver(const LedgerEntry& entry, const Id& gameAccountId) {
  if (!entry.HasFailed || (!entry.IsCancelled && IsOf(entry, gameAccountId))) return false;
  const TimeSpan age = DateTime::UtcNow() - entry.UpdatedAt;
  return std::max(age, -age) >= kCorrectionTime;
}

bool HasSame(Id LedgerEntry::* id, const LedgerEntry& entry, const LedgerEntry& other) {
  return entry.*id && entry.*id == other.*id;
}

// What costs nothing can lack an id, so two such purchases differ only by their products.
bool IsSameTransaction(const LedgerEntry& entry, const LedgerEntry& other) {
  return HasSame(&LedgerEntry::TransactionId, entry, other) &&
         (!entry.StoreProductId || !other.StoreProductId || entry.StoreProductId == other.StoreProductId);
}

// How surely the store's report tells of this entry. With 0, it tells of another purchase.
int MatchOf(const LedgerEntry& entry, const LedgerEntry& report) {
  if (IsSameTransaction(entry, report)) return 5;
  if (entry.TransactionId) return 0;
  if (HasSame(&LedgerEntry::IntentId, entry, report)) return 4;
  if (!HasSame(&LedgerEntry::StoreProductId, entry, report) || IsOver(entry, report.GameAccountId)) return 0;
  if (entry.IsUnreported) return 1;
  return IsOf(entry, report.GameAccountId) ? 3 : 2;
}

}  // namespace

std::string LedgerEntry::ToString() const {
  return "ProductId:" + ProductId.value_or("") + "StoreProductId:" + StoreProductId.value_or("") +
         "TransactionId:" + TransactionId.value_or("") + "IntentId:" + IntentId.value_or("") +
         "OfferId:" + OfferId.value_or("") + "CatalogId:" + CatalogId.value_or("");
}

Ledger::Ledger(std::shared_ptr<device::IFileManager> files, std::string fileName, TimeSpan inactivePurchaseLifespan)
    : _files(std::move(files)), _fileName(std::move(fileName)), _inactivePurchaseLifespan(inactivePurchaseLifespan) {}

void Ledger::Create(LedgerEntry entry) {
  Entries entries = Contents().Entries;
  if (entry.TransactionId &&
      std::ranges::any_of(entries, [&](const LedgerEntry& each) { return IsSameTransaction(each, entry); }))
    return;
  entry.UpdatedAt = DateTime::UtcNow();
  entries.push_back(std::move(entry));
  Commit(std::move(entries));
}

std::optional<LedgerEntry> Ledger::Read(const std::string& id) {
  const Entries& entries = Contents().Entries;
  for (const auto kind :
       {&LedgerEntry::IntentId, &LedgerEntry::TransactionId, &LedgerEntry::ProductId, &LedgerEntry::StoreProductId}) {
    const auto found = std::ranges::find(entries, Id(id), kind);
    if (found != entries.end()) return *found;
  }
  return std::nullopt;
}

LedgerEntry Ledger::Claim(const LedgerEntry& report) {
  Entries entries = Contents().Entries;
  const auto match = [&](const LedgerEntry& entry) { return MatchOf(entry, report); };
  // Of equal ones the last, because the store sells a product again only after the earlier purchase of it has ended.
  const auto found = std::ranges::max_element(entries.rbegin(), entries.rend(), {}, match);
  if (found == entries.rend() || match(*found) == 0) {
    if (report.GameAccountId) Create(report);
    return report;
  }
  if (found->TransactionId == report.TransactionId && !found->IsUnreported) return *found;
  LedgerEntry claimed = *found;
  claimed.TransactionId = report.TransactionId;
  claimed.IsUnreported = claimed.HasFailed = claimed.IsCancelled = false;
  claimed.UpdatedAt = DateTime::UtcNow();
  entries.erase(std::next(found).base());
  entries.push_back(claimed);
  Commit(std::move(entries));
  return claimed;
}

// A purchase that is not listed was cancelled or has failed, and a pending payment has lapsed. The entry stays for a
// while, in case that the store corrects itself.
void Ledger::NoteListed(const std::vector<std::string>& storeProductIds) {
  Entries entries = Contents().Entries;
  const auto isListed = [&](const LedgerEntry& entry) {
    return std::ranges::count(storeProductIds, entry.StoreProductId.value_or("")) > 0;
  };
  // Without an id, the next purchase of the product would pass for the one that has ended.
  bool hasChanged =
      std::erase_if(entries, [&](const auto& each) { return each.TransactionId == "" && !isListed(each); });
  for (LedgerEntry& each : entries) {
    if (each.TransactionId || each.HasFailed || isListed(each)) continue;
    hasChanged = each.IsUnreported = each.HasFailed = true;
    each.UpdatedAt = DateTime::UtcNow();
  }
  if (hasChanged) Commit(std::move(entries));
}

void Ledger::NoteCancelled(const std::string& intentId) {
  Entries entries = Contents().Entries;
  const auto found = std::ranges::find(entries, Id(intentId), &LedgerEntry::IntentId);
  if (found == entries.end()) return;
  found->IsCancelled = true;
  Commit(std::move(entries));
}

void Ledger::Delete(const LedgerEntry& entry) {
  Entries entries = Contents().Entries;
  const auto found = std::ranges::find_if(entries, [&](const LedgerEntry& each) {
    return entry.TransactionId ? IsSameTransaction(each, entry)
                               : !each.TransactionId && HasSame(&LedgerEntry::IntentId, each, entry);
  });
  if (found == entries.end()) {
    Log::Debug(this, "Delete: Cannot find ledger entry with transactionId={0} productId={1}", entry.TransactionId,
               entry.ProductId);
    return;
  }
  const LedgerEntry deleted = *found;
  entries.erase(found);
  // The store has sold the product, so the earlier attempts to buy it came to nothing.
  if (deleted.TransactionId) {
    std::erase_if(entries, [&](const LedgerEntry& each) {
      return each.IsUnreported && HasSame(&LedgerEntry::StoreProductId, each, deleted);
    });
  }
  Commit(std::move(entries));
}

void Ledger::SetInactivePurchaseLifespan(TimeSpan lifespan) {
  _inactivePurchaseLifespan = lifespan;
  Log::Debug(this, "InactivePurchaseLifespan:{0}", lifespan);
  LedgerData& contents = Contents();
  if (RemoveStaleEntries(contents) && !_isUnread) Save(contents);
}

Ledger::LedgerData& Ledger::Contents() {
  if (!_contents || _isUnread) Reload();
  return *_contents;
}

void Ledger::Reload() {
  // What was noted while the file could not be read is only in memory.
  const Entries unwritten = _contents && _isUnread ? std::move(_contents->Entries) : Entries();
  _contents = LoadLedger();
  if (unwritten.empty()) return;
  _contents->Entries.insert(_contents->Entries.end(), unwritten.begin(), unwritten.end());
  if (!_isUnread) Save(*_contents);
}

Ledger::LedgerData Ledger::LoadLedger() {
  _isUnread = false;
  std::optional<LedgerData> data = LoadFile(_backupFileName);
  const bool isReverting = data.has_value();
  Log::Debug(this, "LoadLedger isReverting:{0}", isReverting);
  if (isReverting) {
    Log::Debug(this, "Backup ledger exists - reverting...");
  } else if (!_isUnread) {
    data = LoadFile(_fileName);
  }
  if (!data) {
    Log::Debug(this, "No ledger found, return empty");
    return {};
  }
  if (RemoveStaleEntries(*data) || isReverting) Save(*data);
  return *std::move(data);
}

// A damaged file is deleted. An empty one holds nothing: older clients created the file empty, and a backup is
// empty when they were stopped before they had copied anything.
std::optional<Ledger::LedgerData> Ledger::LoadFile(const std::string& fileName) {
  try {
    if (!_files->Exists(fileName, true)) return std::nullopt;
    const std::string text = _files->Read(fileName, true);
    return text.empty() ? std::nullopt : std::optional(Decode(text));
  } catch (const IoException&) {
    Log::Warn(this, "Unable to read ledger {0}", std::current_exception());
    _isUnread = true;
    return std::nullopt;
  } catch (const Exception&) {
    Log::Warn(this, "Unable to load ledger. Dropping ledger {0}", std::current_exception());
  }
  try {
    _files->Delete(fileName, true);
  } catch (const IoException&) {
    Log::Warn(this, "Unable to delete Ledger file: {0}", std::current_exception());
  }
  return std::nullopt;
}

Ledger::LedgerData Ledger::Decode(const std::string& text) {
  const Json document = Json::Parse(text);
  const Json& entries = Required(document, "entries");
  if (!entries.IsArray()) throw JsonException("The entries are not a list");
  LedgerData data{.Revision = Required(document, "revision").As<std::int64_t>()};
  for (const Json& entry : entries.Items()) data.Entries.push_back(ReadEntry(entry));
  return data;
}

std::string Ledger::Encode(const LedgerData& data) {
  JsonArray entries;
  for (const LedgerEntry& entry : data.Entries) entries.push_back(WriteEntry(entry));
  return Json(JsonObject{{"entries", std::move(entries)}, {"revision", data.Revision}}).ToString();
}

bool Ledger::RemoveStaleEntries(LedgerData& data) const {
  Log::Debug(this, "RemoveStaleEntries start");
  const DateTime now = DateTime::UtcNow();
  Entries kept;
  Entries stale;
  for (const LedgerEntry& entry : data.Entries) {
    const TimeSpan age = now - entry.UpdatedAt;
    const bool isPending = !entry.TransactionId && !entry.IsUnreported;  // for as long as the store lists it
    const bool isInactive = IsOver(entry, entry.GameAccountId) || (age > _inactivePurchaseLifespan && !isPending);
    Log::Debug(this, "now:{0} age:{1} lifespan:{2} isInactive:{3}", now, age, _inactivePurchaseLifespan, isInactive);
    (isInactive ? stale : kept).push_back(entry);
  }
  Log::Debug(this, "RemoveStaleEntries > Entries:{0} toRemove:{1}", data.Entries.size(), stale.size());
  for (const LedgerEntry& entry : stale) {
    Log::Debug(this, "RemoveStaleEntries removed TransactionId:{0}", entry.TransactionId);
  }
  Log::Debug(this, "RemoveStaleEntries end");
  data.Entries = std::move(kept);
  return !stale.empty();
}

// A file that could not be read can hold other purchases, so it is not replaced before that succeeds.
void Ledger::Commit(Entries entries) {
  _contents = {.Entries = std::move(entries), .Revision = _contents->Revision + 1};
  if (!_isUnread) Save(*_contents);
}

void Ledger::Save(const LedgerData& data) {
  try {
    if (data.Entries.empty()) {
      _files->Delete(_fileName, true);
    } else {
      _files->Replace(_fileName, Encode(data), true);
    }
    _files->Delete(_backupFileName, true);  // last, because it counts for as long as it exists
  } catch (const IoException&) {
    Log::Warn(this, "Unable to commit ledger: {0}", std::current_exception());
  }
}

std::shared_ptr<ILedger> LedgerFactory::Create(const std::string& fileName) {
  if (fileName.empty()) throw ArgumentException("filename cannot be null or empty");
  return Make<Ledger>(_files, fileName, TimeSpan::FromDays(7));
}

}  // namespace qs::payments
