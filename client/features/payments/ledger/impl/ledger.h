#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/object.h"
#include "client/features/payments/ledger/ledger.h"

namespace qs::device {
class IFileManager;
}

namespace qs::payments {

// Older clients copied the file to a backup before they changed it, and deleted the backup afterwards. A backup
// therefore means that such a change was interrupted, and it replaces the file.
class Ledger final : public Object, public ILedger {
 public:
  Ledger(std::shared_ptr<device::IFileManager> files, std::string fileName, TimeSpan inactivePurchaseLifespan);

  void Create(LedgerEntry entry) override;
  std::optional<LedgerEntry> Read(const std::string& id) override;
  LedgerEntry Claim(const LedgerEntry& report) override;
  void NoteListed(const std::vector<std::string>& storeProductIds) override;
  void NoteCancelled(const std::string& intentId) override;
  void Delete(const LedgerEntry& entry) override;
  void SetInactivePurchaseLifespan(TimeSpan lifespan) override;

 private:
  struct LedgerData {
    std::vector<LedgerEntry> Entries;
    std::int64_t Revision = 0;  // the number of changes
  };

  static std::string Encode(const LedgerData& data);
  static LedgerData Decode(const std::string& text);

  LedgerData& Contents();
  void Reload();
  LedgerData LoadLedger();
  std::optional<LedgerData> LoadFile(const std::string& fileName);
  bool RemoveStaleEntries(LedgerData& data) const;
  void Commit(std::vector<LedgerEntry> entries);
  void Save(const LedgerData& data);

  const std::shared_ptr<device::IFileManager> _files;
  const std::string _fileName;
  const std::string _backupFileName = _fileName + ".bak";
  TimeSpan _inactivePurchaseLifespan;
  std::optional<LedgerData> _contents;
  bool _isUnread = false;  // a file exists that could not be read; the next operation tries again
};

class LedgerFactory final : public Object, public ILedgerFactory {
 public:
  std::shared_ptr<ILedger> Create(const std::string& fileName) override;

 private:
  const std::shared_ptr<device::IFileManager> _files = InjectShared<device::IFileManager>();
};

}  // namespace qs::payments
