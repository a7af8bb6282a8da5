#pragma once

#include <string>

#include "engine/net/web_request.h"

namespace qs::script_rendering {

// Downloads a file under a temporary name. A file in a game's cache is never checked again, so it gets its name only
// when it is complete and checked.
class FileDownload {
 public:
  FileDownload(const std::string& url, std::string path);
  // Deletes what was not stored.
  ~FileDownload();

  bool IsDone() const { return _request.IsDone(); }
  // Call it when the download is done. Throws IoException if it has failed, or if its CRC-32C, in decimal, is another
  // one. An empty text or "0" is not checked.
  void Store(const std::string& crc = {});

 private:
  void Check(const std::string& crc) const;

  const std::string _path;
  WebRequest _request;
};

}  // namespace qs::script_rendering
