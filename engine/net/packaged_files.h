#pragma once

#include <optional>
#include <string>

namespace qs {

class WebTransfer;

// Files inside the installed package. They have addresses such as "scheme://folder/file", and no path.
class IPackagedFiles {
 public:
  virtual ~IPackagedFiles() = default;

  // The whole file, or none when there is no such one. On any thread.
  virtual std::optional<std::string> Read(const std::string& address) = 0;
};

// Whether the address names a file, on the disk or in the package, and no server.
bool IsFileAddress(const std::string& address);

// Answers the request with the file that its address names.
void AnswerWithFile(WebTransfer& transfer);

}  // namespace qs
