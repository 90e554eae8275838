"""For what draws the content: what to do with a file that nothing draws any more."""
import shutil
import subprocess


def take_out(file, advice, changes_count=True):
    """Deletes it if Git can bring it back, else says what it waits for. Changes count unless they were drawn, too."""
    is_known = git(file, "cat-file", "-e", f"HEAD:./{file.name}")
    if is_known and (not changes_count or git(file, "diff", "--quiet", "HEAD", "--", file)):
        file.unlink()
        print(f"{file.name} is deleted, as nothing draws it any more; Git still has it")
    else:
        print(f"{file.name} is drawn by nothing: {advice}")


def git(file, *command):
    return shutil.which("git") and subprocess.run(["git", *command], cwd=file.parent, capture_output=True).returncode == 0
