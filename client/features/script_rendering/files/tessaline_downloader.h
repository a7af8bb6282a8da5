#pragma once

#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

// Downloads a list of files side by side, and checks and unpacks them. One list at a time.
class TessalineDownloader final : public Component {
 public:
  using CompletionHandler = Action;
  using ErrorHandler = Callback<const std::string&>;
  using ProgressHandler = Callback<int, int>;  // bytes done, and all bytes

  // The list must not be empty. `completed` is called once all files are there: never, if one of them fails for good.
  void Initialize(std::vector<DownloadInfo> list, std::string folder, CompletionHandler completed, ErrorHandler failed,
                  ProgressHandler progress);

 private:
  Routine DownloadFile(DownloadInfo entry);
  void ReportDownloadComplete(const DownloadInfo& entry);

  std::string _folder;
  CompletionHandler _completionHandler;
  ErrorHandler _errorHandler;
  ProgressHandler _progressHandler;
  int _totalDownloadSize = 0;
  int _currentDownloadSize = 0;
  int _totalFilesToDownload = 0;
};

}  // namespace qs::script_rendering
