#pragma once

#include <memory>
#include <string>

namespace qs {

// Issues certificates for servers on this machine, made anew by each test.
class TestAuthority {
 public:
  struct Identity {
    std::string Certificate;  // in PEM format, like Key
    std::string Key;
  };
  enum class Validity { Now, Expired };

  TestAuthority();
  ~TestAuthority();

  // What a client must trust to accept the servers.
  const std::string& Certificate() const { return _certificate; }

  // For a host name or a numeric address.
  Identity Issue(const std::string& host = "127.0.0.1", Validity validity = Validity::Now) const;

 private:
  struct Signer;
  std::unique_ptr<Signer> _signer;
  std::string _certificate;
};

}  // namespace qs
