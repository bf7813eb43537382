console.error('[kelpwick] Nothing to start yet.')
