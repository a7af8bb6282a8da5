#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/ordered_map.h"
#include "base/task.h"

namespace qs::qa {

struct GitHubServiceConfiguration {
  std::string Token;    // never log it
  std::string RepoUrl;  // "https://api.github.com/repos/OWNER/NAME"
  std::string PrBody;   // the text of every pull request
};

struct PullRequest {
  std::string Url;
  std::string HtmlUrl;
  std::int64_t Id = 0;
  std::string Number;
};

// Publishes files in a repository:
//
//   const std::string commit = co_await gitHub.CommitFiles("Add texts", "main", "texts", files);
//   co_await gitHub.CreateOrUpdateBranch("texts", commit);
//   const auto request = co_await gitHub.CreatePullRequest("Add texts", "texts", "main");
//   if (request) co_await gitHub.AddLabelsToPullRequest(request->Number, {"content"});
//
// Every HTTP error is a network::WebRequestProtocolException.
class GitHubService final : public Object {
 public:
  using Files = OrderedMap<std::string, std::string>;  // the contents by path

  explicit GitHubService(GitHubServiceConfiguration configuration);

  // Returns the new commit, which follows the target branch or, if there is none yet, the base branch. No branch moves.
  Task<std::string> CommitFiles(std::string message, std::string baseBranch, std::string targetBranch, Files files);
  // Never moves a branch by force.
  Task<bool> CreateOrUpdateBranch(std::string branch, std::string commit);
  // Returns nothing if such a pull request is open already.
  Task<std::optional<PullRequest>> CreatePullRequest(std::string title, std::string headBranch, std::string baseBranch);
  Task<bool> IsBranchWithNameExists(std::string branch);
  Task<> AddLabelsToPullRequest(std::string number, std::vector<std::string> labels);

 private:
  Task<Json> Send(std::string method, std::string path, Json body = {});
  Task<std::string> Create(std::string path, Json body);  // returns the new object's hash
  Task<std::string> FindCommit(std::string branch);       // empty if there is no such branch

  const GitHubServiceConfiguration _configuration;
};

}  // namespace qs::qa
