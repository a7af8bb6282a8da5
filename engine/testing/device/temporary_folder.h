#pragma once

#include <string>

namespace qs {

// A new empty folder, which the destructor deletes with its content.
class TemporaryFolder {
 public:
  TemporaryFolder();
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  const std::string& Path() const { return _path; }
  std::string operator/(const std::string& part) const { return _path + "/" + part; }

 private:
  std::string _path;
};

}  // namespace qs
