/*
 * Holds the CRMs and the times of their first showing in memory and mirrors them to one file. The
 * constructor loads the file; later questions are answered from _entries, and each change of the
 * entries writes the whole file anew. File errors are logged and not passed on, and a damaged
 * entry costs only itself. SetOwner drops the entries when the game account changes.
 */
#include "client/features/crm/delivery/impl/crm_cache.h"

#include <string_view>
#include <utility>

#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "api/runtime/writer.h"
#include "base/json.h"
#include "base/log/log.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::crm {
namespace {

constexpr char kSeparator = '|';
constexpr std::string_view kEscapedSeparator = "\\u007c";

constexpr std::size_t kMostEntries = 200;  // many more than are on offer at the same time

}  // namespace

CrmCache::CrmCache() : _path(JoinPath(Platform::Get<Folders>().TemporaryCache, "crm_store")) {
  try {
    Load();
  } catch (const IoException&) {
    Log::Warn(this, "Failed to read {0}: {1}", _path, std::current_exception());
  }
}

void CrmCache::Load() {
  const IFiles& files = Platform::Get<IFiles>();
  if (!files.IsFile(_path)) return;
  const std::string text = files.ReadText(_path);
  if (text.empty()) return;

  bool isDamaged = false;
  // Each pass takes the text up to the next separator. With a separator at 4 in a text of 10, the
  // pieces are 0 to 3 and 5 to 9; begin then becomes 11 and ends the loop.
  for (std::size_t begin = 0; begin <= text.size();) {
    const std::size_t end = std::min(text.find(kSeparator, begin), text.size());
    try {
      ReadEntry(std::string_view(text).substr(begin, end - begin));
    } catch (const Exception&) {
      Log::Warn(this, "Failed to parse crms stored in cache at {0} with exception: {1}", _path,
                std::current_exception());
      isDamaged = true;
    }
    begin = end + 1;
  }
  // Writing the readable entries back removes the damaged ones, so they are not reported again at
  // the next start.
  if (isDamaged) Save();
}

void CrmCache::ReadEntry(std::string_view text) {
  const Json json = Json::Parse(text);
  if (!json["crm"].IsObject()) throw JsonException("There is no CRM");
  const auto crm = api::Read<api::crm::Crm>(json["crm"].ToString());
  // A later entry for the same offer replaces an earlier one. A missing time becomes 0, which
  // WriteEntry leaves out again.
  _entries.insert_or_assign(crm->OfferId, Entry{crm, DateTime(json["shownTime"].Or(std::int64_t{0}))});
  _owner = json["gameAccountId"].Or(_owner);
}

std::string CrmCache::WriteEntry(const Entry& entry) const {
  std::string text = R"({"crm":)" + api::Write(*entry.Crm, api::Defaults::Omit);
  if (entry.FirstShown.Ticks() != 0) text += R"(,"shownTime":)" + std::to_string(entry.FirstShown.Ticks());
  if (!_owner.empty()) text += R"(,"gameAccountId":)" + api::Write(_owner);
  text += "}";
  // In JSON, the separator can only be part of a text.
  for (auto at = text.find(kSeparator); at != std::string::npos; at = text.find(kSeparator, at)) {
    // The replacement contains no separator, so the search can go on from the same place and still
    // ends.
    text.replace(at, 1, kEscapedSeparator);
  }
  return text;
}

std::optional<DateTime> CrmCache::FirstShown(const std::string& offerId) const {
  const auto found = _entries.find(offerId);
  return found == _entries.end() ? std::nullopt : std::optional(found->second.FirstShown);
}

std::vector<CrmCache::Entry> CrmCache::Entries() const {
  std::vector<Entry> entries;
  for (const auto& [offerId, entry] : _entries) entries.push_back(entry);
  return entries;
}

void CrmCache::Store(std::shared_ptr<api::crm::ICrm> crm, DateTime firstShown) {
  if (crm->OfferId.empty()) return;
  const std::string offerId = crm->OfferId;
  _entries.insert_or_assign(offerId, Entry{std::move(crm), firstShown});
  // The 201st entry pushes out the first one of the map.
  if (_entries.size() > kMostEntries) _entries.erase(_entries.begin());
  Save();
}

void CrmCache::Remove(const std::string& offerId) {
  if (_entries.erase(offerId) > 0) Save();
}

void CrmCache::SetOwner(const std::string& gameAccountId) {
  const std::string former = std::exchange(_owner, gameAccountId);
  // If no owner was known, the entries are taken over for this account, and its id reaches the
  // file with the next Save.
  if (former.empty() || former == gameAccountId || _entries.empty()) return;
  _entries.clear();
  Save();
}

void CrmCache::Save() const {
  std::string text;
  for (const auto& [offerId, entry] : _entries) {
    if (!text.empty()) text += kSeparator;
    text += WriteEntry(entry);
  }
  try {
    Platform::Get<IFiles>().Replace(_path, text);
  } catch (const IoException&) {
    // The offer is more important than the memory of it, which is only lost at the end of the program.
    Log::Warn(this, "Failed to write {0}: {1}", _path, std::current_exception());
  }
}

}  // namespace qs::crm
