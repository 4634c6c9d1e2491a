#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct ContentFile;
class HttpTransport;

// The assets of one asset server: those that the game doesn't ship with, or ships older. The server lists them
// in a catalogue:
//
//   {"files": [{"id": "ASSET_SERVER_URL/hero_axi_1.png", "name": "sprites/hero_axi_1.png", "size": 52104,
//               "hash": "9f86d0...", "labels": ["remote"]}]}
//
// `id` is where the file is, with a placeholder for the server's own address, and `hash` its SHA-256. A
// catalogue or a file that isn't what it should be is refused. Files are kept on the device under their
// hashes, so that only what is new travels.
class RemoteContent {
 public:
  enum class State { LOADING, CATALOGUE_FAILED, LOADED, DOWNLOADING, DOWNLOAD_FAILED, DONE };

  // Starts to load the catalogue.
  explicit RemoteContent(const std::string& serverUrl);
  ~RemoteContent();  // what is under way is given up

  // To be called in every frame.
  State Advance();
  // Of the files with this label, once the catalogue is loaded. When all of them are there, the game's assets are read
  // from them: at once, if nothing has to travel.
  void StartDownload(const std::string& label);

  // Bytes, without those of files that the device had already.
  int64_t GetDownloadedSize() const { return mDownloadedSize; }
  int64_t GetTotalSize() const { return mTotalSize; }

  // An id that begins with the placeholder gets the server's address in its place.
  static std::string TransformId(const std::string& id, const std::string& serverUrl);

 private:
  using Files = std::vector<std::shared_ptr<ContentFile>>;

  void StartCalls();
  void Publish();
  std::string GetPath(const ContentFile& file) const;

  const std::string mServerUrl, mFolder;
  Files mFiles;    // of the catalogue
  Files mWanted;   // those with the label
  Files mMissing;  // of these, the ones that have to travel
  size_t mStartedCount = 0;
  int64_t mTotalSize = 0;
  std::atomic<State> mState{State::LOADING};  // these three are shared with the transport's thread
  std::atomic<size_t> mFinishedCount{0};
  std::atomic<int64_t> mDownloadedSize{0};
  std::unique_ptr<HttpTransport> mTransport;  // last, so that its thread ends before what it uses
};
