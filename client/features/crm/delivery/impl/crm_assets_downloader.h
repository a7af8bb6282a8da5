#pragma once

#include <deque>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "base/object.h"
#include "base/task.h"
#include "client/features/crm/crm_item.h"

namespace qs::crm {

class ICrmAssetsDownloader {
 public:
  virtual ~ICrmAssetsDownloader() = default;
  // The files in the order of their URLs. Fails if any of them cannot be downloaded.
  virtual Task<CrmAssets> Download(std::vector<std::string> urls) = 0;
};

// Downloads one file at a time, in the order of the requests, so that CRMs don't slow down what the player waits for.
class CrmAssetsDownloader final : public Object, public ICrmAssetsDownloader {
 public:
  CrmAssetsDownloader();
  Task<CrmAssets> Download(std::vector<std::string> urls) override;

 private:
  using File = CrmAssets::value_type;
  struct Queued {
    std::string Url;
    CompletionSource<File> Result;
  };

  Task<File> Enqueue(std::string url);
  Task<> RunQueue();
  void OnPaused(bool) { _wasPaused = true; }

  std::deque<Queued> _queue;
  bool _isRunning = false;
  bool _wasPaused = false;  // since the last download began
};

}  // namespace qs::crm
