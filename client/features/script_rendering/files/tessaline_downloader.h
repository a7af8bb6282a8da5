#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

// Downloads a list of files side by side, and checks and unpacks them.
class TessalineDownloader final : public Component {
 public:
  using CompletionHandler = Action;
  using ErrorHandler = Callback<const std::string&>;
  using ProgressHandler = Callback<int, int>;  // bytes done, and all bytes

  static constexpr int kMaxDownloadRetries = 2;
  static constexpr float kRetryWaitTime = 2;  // seconds

  // The list must not be empty. `completed` is called once all files are there: never, if one of them fails for good.
  void Initialize(std::vector<DownloadInfo> list, std::string folder, CompletionHandler completed, ErrorHandler failed,
                  ProgressHandler progress);

 private:
  struct Batch;

  Routine DownloadFile(std::shared_ptr<Batch> batch, DownloadInfo entry);
};

}  // namespace qs::script_rendering
