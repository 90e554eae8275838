"""For what draws the content: what to do with a file that nothing draws any more."""
import subprocess


def take_out(file, advice):
    """Deletes it if Git can bring it back, else says what it waits for."""
    state = subprocess.run(["git", "status", "--porcelain", "--ignored", "--", file], cwd=file.parent, capture_output=True)
    if state.returncode == 0 and not state.stdout:
        file.unlink()
        print(f"{file.name} is deleted, as nothing draws it any more; Git still has it")
    else:
        print(f"{file.name} is drawn by nothing: {advice}")
